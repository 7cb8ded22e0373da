namespace Ashmere.Model;

/// <summary>Tags are words with single spaces between them.</summary>
public static class TagHelpers
{
    /// <summary>Whether the texts share a tag.</summary>
    public static bool FitsTag(string? t1, string? t2)
    {
        if (string.IsNullOrEmpty(t1) || string.IsNullOrEmpty(t2))
            return false;

        // Rolling a reward asks this of every item, so nothing is split into new texts.
        foreach (var tag in t1.AsSpan().Split(' '))
            if (CountTag(t2, t1.AsSpan(tag)) > 0)
                return true;
        return false;
    }

    /// <summary>Whether all tags are in the other text; a tag that stands there twice counts twice.</summary>
    public static bool FitsAllTags(string? tags, string? compareToTags)
    {
        if (string.IsNullOrEmpty(tags))
            return true;
        if (string.IsNullOrEmpty(compareToTags))
            return false;

        var missing = 0;
        foreach (var tag in tags.AsSpan().Split(' '))
            missing += 1 - CountTag(compareToTags, tags.AsSpan(tag));
        return missing == 0;
    }

    private static int CountTag(ReadOnlySpan<char> tags, ReadOnlySpan<char> wanted)
    {
        var count = 0;
        foreach (var tag in tags.Split(' '))
            if (tags[tag].SequenceEqual(wanted))
                count++;
        return count;
    }
}
