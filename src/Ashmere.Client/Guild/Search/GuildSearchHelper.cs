namespace Ashmere.GuildSearch;

public static class GuildSearchHelper
{
    private const string DefaultLanguage = "en-US";

    /// <summary>Whether both speak the same language, in whatever country.</summary>
    public static bool DoLanguageCodesMatch(string? a, string? b)
    {
        (a, b) = (a ?? DefaultLanguage, b ?? DefaultLanguage);
        return a.Length >= 2 && b.Length >= 2 && a[..2].Equals(b[..2], StringComparison.OrdinalIgnoreCase);
    }
}
