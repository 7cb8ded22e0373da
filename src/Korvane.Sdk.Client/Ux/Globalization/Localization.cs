namespace Korvane.Sdk.UX.Globalization;

using System.Globalization;
using Korvane.Engine;

/// <summary>The texts of the chosen language, and the languages that the game speaks.</summary>
public static class Localization
{
    private const string Fallback = "en-US", SpanishMonths = "ene feb mar abr may jun jul ago sept oct nov dic";

    private static readonly LanguageInfo[] s_languages =
    [
        new LanguageInfo(Fallback, "English", "en").Writing("1,234.5", "MMM d, yyyy", "Jan Feb Mar Apr May Jun Jul Aug Sep Oct Nov Dec"),
        new LanguageInfo("zh-CN", "简体中文", "zh").Writing("1,234.5", "yyyy年M月d日"),
        new LanguageInfo("zh-TW", "繁體中文", "zh-Hant").Writing("1,234.5", "yyyy年M月d日"),
        new LanguageInfo("de-DE", "Deutsch", "de").Writing("1.234,5", "d. MMM yyyy", "Jan. Feb. März Apr. Mai Juni Juli Aug. Sept. Okt. Nov. Dez."),
        new LanguageInfo("es-ES", "Español", "es").Writing("1.234,5", "d MMM yyyy", SpanishMonths),
        new LanguageInfo("es-XL", "Español Latinoamérica", "es").Writing("1,234.5", "d MMM yyyy", SpanishMonths).AddAlternative("es-419"),
        new LanguageInfo("fr-FR", "Français", "fr").Writing("1\u00A0234,5", "d MMM yyyy", "janv. févr. mars avr. mai juin juil. août sept. oct. nov. déc."),
        new LanguageInfo("it-IT", "Italiano", "it").Writing("1.234,5", "d MMM yyyy", "gen feb mar apr mag giu lug ago set ott nov dic"),
        new LanguageInfo("ja-JP", "日本語", "ja").Writing("1,234.5", "yyyy年M月d日"),
        new LanguageInfo("pt-BR", "Português", "pt").Writing("1.234,5", "d MMM yyyy", "jan. fev. mar. abr. mai. jun. jul. ago. set. out. nov. dez."),
        new LanguageInfo("ru-RU", "Русский", "ru").Writing("1\u00A0234,5", "d MMM yyyy", "янв. февр. марта апр. мая июня июля авг. сент. окт. нояб. дек."),
        new LanguageInfo("ko-KR", "한국어", "ko").Writing("1,234.5", "yyyy년 M월 d일"),
    ];

    private static LocalizationProviderBase? s_instance;

    public static LocalizationProviderBase Instance
    {
        get => s_instance ??= new ContentLocalizationProvider();
        set => s_instance = value;
    }

    /// <summary>The language of the player's device if the game speaks it, nearest to how his country does, else English.</summary>
    public static string DefaultLanguage
    {
        get
        {
            var supported = s_instance?.SupportedLanguages ?? [];
            var device = World.Current.Use<Device>();
            var spoken = Array.FindAll(s_languages, l => l.SystemLanguage == device.Language && supported.Contains(l.Code));
            // The last is for those whose country has none of its own, as Spanish is for Latin America.
            return (Array.Find(spoken, l => l.Code.EndsWith(device.Country, StringComparison.Ordinal)) ?? spoken.LastOrDefault())?.Code ?? Fallback;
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

        /// <summary>Writes numbers and dates as its speakers do, on every device.</summary>
        public CultureInfo Culture { get; } = new("");

        public LanguageInfo AddAlternative(string alternative)
        {
            AlternativeCodes.Add(alternative);
            return this;
        }

        /// <param name="number">How 1,234.5 is written.</param>
        /// <param name="date">The pattern of a short date. Numbers alone would leave open which is the month.</param>
        /// <param name="months">Their short names, if the pattern has one.</param>
        internal LanguageInfo Writing(string number, string date, string? months = null)
        {
            (Culture.NumberFormat.NumberGroupSeparator, Culture.NumberFormat.NumberDecimalSeparator) = (number[1..2], number[5..6]);
            Culture.DateTimeFormat.ShortDatePattern = date;
            if (months != null)
                Culture.DateTimeFormat.AbbreviatedMonthNames = Culture.DateTimeFormat.AbbreviatedMonthGenitiveNames = [.. months.Split(' '), ""];
            return this;
        }
    }
}
