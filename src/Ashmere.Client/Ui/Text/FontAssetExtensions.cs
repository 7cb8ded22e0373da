namespace Ashmere.UX;

public static class FontAssetExtensions
{
    /// <summary>Whether this font, or one of those that it falls back on, has all letters of the text.</summary>
    public static bool HasCharactersRecursive(this Font font, string text) =>
        HasCharacters(font, text) || font.Fallbacks.Any(fallback => fallback.HasCharactersRecursive(text));

    private static bool HasCharacters(Font font, string text)
    {
        foreach (var character in text.EnumerateRunes())
        {
            // Line breaks are never drawn.
            if (!font.HasItself(character.Value) && !System.Text.Rune.IsControl(character))
                return false;
        }

        return true;
    }
}
