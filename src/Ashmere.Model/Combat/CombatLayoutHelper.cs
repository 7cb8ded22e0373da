namespace Ashmere.Model.Combat;

using System.Globalization;

public static class CombatLayoutHelper
{
    /// <summary>The distance that the name of a place begins with: 3 for "3_left", 2 for "B2.1". 1 when it tells none.</summary>
    public static int ParseSpawnDistanceFromSpawnId(string spawnId)
    {
        var pieces = spawnId.Split(['_', '.'], StringSplitOptions.RemoveEmptyEntries);
        var text = pieces switch
        {
            [var first, ..] when spawnId.Contains('_') => first,
            [var first, _, ..] => first[^1..],
            _ => "",
        };
        return int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var distance) ? distance : 1;
    }
}
