namespace Korvane.Sdk.UX.Globalization;

using System.Globalization;
using Korvane.Engine;
using Korvane.Sdk.Logging;

/// <summary>The texts of one language at a time, by key. A missing one shows as "###" and its key.</summary>
public abstract class LocalizationProviderBase
{
    private static readonly ILog s_log = LogManager.GetLogger<LocalizationProviderBase>();

    private readonly HashSet<string> _malformed = [];
    private Dictionary<string, string>? _localizations;
    private Func<string, object[], string>? _missingTextCallback;

    /// <summary>Comes first, so that fonts have changed when texts are written anew.</summary>
    public event Action<string>? OnPrepareLanguageChange;

    public event Action<string>? OnLanguageChanged;

    public string? CurrentLanguage { get; private set; }

    /// <summary>How the player's language writes numbers and dates. Nothing that is stored or sent may depend on it.</summary>
    public CultureInfo Culture { get; private set; } = CultureInfo.InvariantCulture;

    /// <summary>Texts can be read, perhaps only those that came with the game.</summary>
    public bool AppPackageLoaded => _localizations != null;

    public bool Ready => CurrentLanguage != null;

    public virtual string[] SupportedLanguages => [];

    public virtual void ChangeLanguage(string language)
    {
    }

    /// <summary>The text with the arguments in their places. One with places that don't fit shows as it is.</summary>
    public string GetText(string textId, params object[] arguments)
    {
        if (Find(textId) is not { } text)
            return GetMissingText(textId, arguments);

        try
        {
            return string.Format(Culture, text, arguments);
        }
        catch (FormatException error)
        {
            if (_malformed.Add(textId))
                s_log.Warn(() => $"Text {textId} doesn't fit its {arguments.Length} arguments: {error.Message}");
            return text;
        }
    }

    public string GetUnformattedText(string textId) => Find(textId) ?? GetMissingText(textId, []);

    public void RegisterMissingTextCallback(Func<string, object[], string>? action) => _missingTextCallback = action;

    public void SetLocalizations(Dictionary<string, string> localizations)
    {
        _localizations = localizations;
        CurrentLanguage = null;
    }

    protected void SetCulture(string? language)
    {
        Culture = Localization.GetLanguage(language ?? "")?.Culture ?? CultureInfo.InvariantCulture;
        if (World.Exists)
            World.Current.Use<Phrases>().Speak(language);
    }

    protected void ChangeLanguage(Dictionary<string, string> localizations, string language)
    {
        _localizations = localizations;
        CurrentLanguage = language;
        SetCulture(language);
        OnPrepareLanguageChange?.Invoke(language);
        OnLanguageChanged?.Invoke(language);
    }

    private string? Find(string textId) => _localizations?.GetValueOrDefault(textId);

    private string GetMissingText(string textId, object[] arguments) => _missingTextCallback?.Invoke(textId, arguments) ?? "###" + textId;
}
