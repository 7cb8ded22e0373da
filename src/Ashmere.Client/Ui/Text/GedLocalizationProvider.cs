namespace Ashmere.UX;

using Korvane.Sdk.UX.Globalization;

/// <summary>
/// The texts of the game data. It has English ones alone, and marks them with the chosen language, so that designers see
/// which texts a screen takes from here.
/// </summary>
public sealed class GedLocalizationProvider : LocalizationProviderBase
{
    private const string English = "EnEn";

    private static readonly Language[] s_languages =
    [
        new(English, "en", "English"),
        new("fr", "fr", "French"),
        new("de", "de", "German"),
        new("es", "es", "Spanish (Spain)"),
        new("it", "it", "Italian"),
        new("ru", "ru", "Russian"),
        new("ja", "ja", "Japanese"),
        new("ko", "ko", "Korean"),
        new("zh-cn", "zh", "Chinese"),
        new("zh-tw", "zh-Hant", "Chinese (Traditional)"),
    ];

    public GedLocalizationProvider(LocalizationData root)
    {
        var device = World.Current.Use<Device>().Language;
        Install(root, Array.FindLast(s_languages, language => language.SystemLanguage == device).Id ?? English);
    }

    public Dictionary<string, Language> LanguageById { get; } = s_languages.ToDictionary(language => language.Id);

    public override string[] SupportedLanguages => [.. s_languages.Select(language => language.Id)];

    public override void ChangeLanguage(string languageId)
    {
        if (!LanguageById.ContainsKey(languageId))
            throw new InvalidOperationException("The language id provided could not be found.");
        Install(LocalizationData.Instance, languageId);
    }

    /// <param name="index">The place in <see cref="SupportedLanguages"/>.</param>
    public void RequestLanguageChange(int index)
    {
        if (index >= s_languages.Length)
            throw new InvalidOperationException("The requested language by index was not found.");
        ChangeLanguage(s_languages[index].Id);
    }

    private void Install(LocalizationData root, string languageId)
    {
        var mark = languageId == English ? "" : languageId;
        var texts = new Dictionary<string, string>();
        foreach (var row in root.Localization ?? [])
            texts[row.Id] = mark + row.EnEn;
        ChangeLanguage(texts, languageId);
    }

    /// <param name="Id">The game data's own.</param>
    /// <param name="SystemLanguage">What a device that speaks it reports.</param>
    /// <param name="DisplayName">Its English name.</param>
    public readonly record struct Language(string Id, string SystemLanguage, string DisplayName);
}
