/*
 * Supplies texts in two steps: Initialize shows those packaged with the game, and ChangeLanguage
 * fetches the content for a language through the pipeline. OnLocalizationLoaded keeps what
 * arrives, lays it over the packaged texts and passes the result to the base class, which tells
 * its listeners. Initialize has to come first, with a pipeline, before a language is chosen that
 * isn't loaded yet.
 */
namespace Korvane.Sdk.UX.Globalization;

using Korvane.Engine;
using Korvane.Sdk.Localization;
using Korvane.Sdk.Logging;
using Korvane.Sdk.ModelFramework;

/// <summary>
/// Has the texts that came with the game at once, and those of the game's content as soon as they are loaded. The latter win.
/// </summary>
public sealed class ContentLocalizationProvider : LocalizationProviderBase
{
    private const string ContentType = "BinaryLocalizationData";
    private static readonly ILog s_log = LogManager.GetLogger<ContentLocalizationProvider>();
    /// <summary>
    /// Holds the content by language code as it arrived, without the packaged texts.
    /// </summary>
    private readonly Dictionary<string, Dictionary<string, string>> _loadedLanguages = [];
    private List<string> _supportedLanguages = [];
    private CommandPipeline? _pipeline;
    private string? _wanted;

    public override string[] SupportedLanguages => [.. _supportedLanguages];

    public void SetSupportedLanguages(List<string> list) => _supportedLanguages = list;

    public void Initialize(CommandPipeline? pipeline, string initialLanguage)
    {
        var code = Normalize(initialLanguage);
        _pipeline = pipeline;
        _loadedLanguages.Clear();
        SetCulture(code);
        // SetLocalizations also resets CurrentLanguage to null, so a ChangeLanguage to this same
        // code still loads the content instead of returning early.
        if (LoadAppPackageLocalization(code) is { } texts)
            SetLocalizations(texts);
    }

    public override void ChangeLanguage(string language)
    {
        var code = Normalize(language);
        // A later choice counts, also when an earlier one arrives after it.
        _wanted = code;
        if (code == CurrentLanguage)
            return;
        s_log.Info(() => "Loading localizations in " + code);
        if (code != null && _loadedLanguages.TryGetValue(code, out var known))
            OnLocalizationLoaded(code, known);
        else
            _pipeline!.LoadContent(ContentType, $"{ContentType}/{code}", content => OnLocalizationLoaded(code ?? "", content as Dictionary<string, string>));
    }

    public Dictionary<string, string>? LoadAppPackageLocalization(string? language)
    {
        s_log.Info(() => "Load app package localization " + language);
        var path = "AppPackageLocalization/" + language;
        var file = Path.Combine(World.Current.Use<Folders>().Packaged, path);
        var text = File.Exists(file) ? File.ReadAllText(file) : "";
        if (text.Length > 0)
            return LocalizationReader.Read(text, null);
        s_log.Warn(() => "Could not read resource " + path);
        return null;
    }

    public void OnLocalizationLoaded(string languageCode, Dictionary<string, string>? content)
    {
        // Content of another type than the dictionary ends up here too, through the cast. The
        // texts shown stay, and as nothing is stored, choosing the language again asks again.
        if (content == null)
        {
            s_log.Error(() => $"Could not load localization content {ContentType}/{languageCode}");
            return;
        }

        // Stored before the check, so a late arrival is ready for next time. If German is chosen,
        // then French, and German arrives last, it is kept but not shown.
        _loadedLanguages[languageCode] = content;
        if (languageCode != _wanted)
            return;
        var combined = LoadAppPackageLocalization(languageCode) ?? [];
        // Content is written second and so replaces packaged texts with the same key; keys that
        // only the package has remain.
        foreach ((var key, var text) in content)
            combined[key] = text;
        s_log.Info(() => $"Loaded {ContentType}/{languageCode} ({combined.Count} entries)");
        ChangeLanguage(combined, languageCode);
    }

    private static string? Normalize(string language)
    {
        // Also completes a beginning or maps an alternative: "de" becomes "de-DE" and "es-419"
        // becomes "es-XL". Null means that no language matches.
        var code = Localization.NormalizeLanguageCode(language);
        if (code != language)
            s_log.Warn(() => $"Language code '{language} passed, using {code}");
        return code;
    }
}
