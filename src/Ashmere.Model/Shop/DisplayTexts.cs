namespace Ashmere.Model;

/// <summary>Reads how promotions and news are shown.</summary>
internal static class DisplayTexts
{
    internal static T Parse<T>(string? text, T whenEmpty) where T : struct, Enum =>
        string.IsNullOrEmpty(text) ? whenEmpty : Enum.Parse<T>(text);
}
