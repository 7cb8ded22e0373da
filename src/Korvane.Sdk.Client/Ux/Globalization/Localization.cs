namespace Korvane.Sdk.UX.Globalization;

using Korvane.Engine;

/// <summary>The texts of the chosen language, and the languages that the game speaks.</summary>
public static class Localization
{
    private const string Fallback = "en-US";

    private static readonly LanguageInfo[] s_languages =
    [
        new(Fallback, "English", "en"),
        new("zh-CN", "简体中文", "zh"),
        new("zh-TW", "繁體中文", "zh-Hant"),
        new("de-DE", "Deutsch", "de"),
        new("es-ES", "Español", "es"),
        new LanguageInfo("es-XL", "Español Latinoamérica", "es").AddAlternative("es-419"),
        new("fr-FR", "Français", "fr"),
        new("it-IT", "Italiano", "it"),
        new("ja-JP", "日本語", "ja"),
        new("pt-BR", "Português", "pt"),
        new("ru-RU", "Русский", "ru"),
        new("ko-KR", "한국어", "ko"),
    ];

    private static LocalizationProviderBase? s_instance;

    public static LocalizationProviderBase Instance
    {
        get => s_instance ??= new ContentLocalizationProvider();
        set => s_instance = value;
    }

    /// <summary>The language of the player's device if the game speaks it, else English.</summary>
    public static string DefaultLanguage
    {
        get
        {
            var supported = s_instance?.SupportedLanguages ?? [];
            var device = World.Current.Use<Device>().Language;
            return Array.Find(s_languages, l => l.SystemLanguage == device && supported.Contains(l.Code))?.Code ?? Fallback;
        }
    }

    public static LanguageInfo? GetLanguage(string languageCode) => Array.Find(s_languages, l => l.Code == languageCode);

    public static string? GetLanguageDisplayName(string languageCode) => GetLanguage(languageCode)?.DisplayName;

    /// <summary>The game's own code for another one, or for the beginning of one: "en" is "en-US".</summary>
    public static string? NormalizeLanguageCode(string inputCode) => Array.Find(s_languages,
        l => l.AlternativeCodes.Prepend(l.Code).Any(c => c.StartsWith(inputCode, StringComparison.OrdinalIgnoreCase)))?.Code;

    public sealed class LanguageInfo(string code, string displayName, string systemLanguage)
    {
        public string Code { get; } = code;

        /// <summary>As its speakers call it.</summary>
        public string DisplayName { get; } = displayName;

        public string SystemLanguage { get; } = systemLanguage;
        public List<string> AlternativeCodes { get; } = [];

        public LanguageInfo AddAlternative(string alternative)
        {
            AlternativeCodes.Add(alternative);
            return this;
        }
    }
}
