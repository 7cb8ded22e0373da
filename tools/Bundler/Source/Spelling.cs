namespace Bundler.Source;

internal static class Spelling
{
    /// <summary>A question after the most similar name, for an error message; empty when none is similar.</summary>
    public static string Suggest(string name, IEnumerable<string> names)
    {
        var best = names.Select(candidate => (Name: candidate, Distance: GetDistance(name, candidate)))
            .Where(candidate => candidate.Distance <= 1 + name.Length / 4)
            .OrderBy(candidate => candidate.Distance)
            .FirstOrDefault();
        return best.Name == null ? "" : $" (did you mean {best.Name}?)";
    }

    /// <summary>How many letters must be changed, added or removed, not counting their case.</summary>
    private static int GetDistance(string a, string b)
    {
        var row = Enumerable.Range(0, b.Length + 1).ToArray();
        for (var i = 0; i < a.Length; i++)
        {
            var diagonal = row[0];
            row[0] = i + 1;
            for (var j = 0; j < b.Length; j++)
            {
                var change = char.ToLowerInvariant(a[i]) == char.ToLowerInvariant(b[j]) ? 0 : 1;
                (diagonal, row[j + 1]) = (row[j + 1], Math.Min(Math.Min(row[j], row[j + 1]) + 1, diagonal + change));
            }
        }
        return row[^1];
    }
}
