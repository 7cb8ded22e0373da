using System.Collections;
using Korvane.Engine;

namespace Korvane.Sdk.UX.Globalization;

/// <summary>Writes the text of a key into the text beside it, in whatever language is chosen.</summary>
public sealed class UITextLocalizer : SceneComponent
{
    private bool _started;

    public string TextId { get; set; } = "";

    protected override void OnStart()
    {
        _started = true;
        Localize();
        Localization.Instance.OnLanguageChanged += OnLanguageChanged;
    }

    protected override void OnEnable()
    {
        if (_started)
            Localize();
    }

    protected override void OnDestroy() => Localization.Instance.OnLanguageChanged -= OnLanguageChanged;

    private void OnLanguageChanged(string language) => Localize();

    private void Localize()
    {
        if (Localization.Instance.CurrentLanguage != null)
            LocalizeText();
        else if (AtWork)
            StartRoutine(LocalizeLater());
    }

    private IEnumerator LocalizeLater()
    {
        while (Localization.Instance.CurrentLanguage == null)
            yield return Wait.Seconds(0.5);
        LocalizeText();
    }

    private void LocalizeText()
    {
        if (Get<UiText>() is { } text)
            text.Text = Localization.Instance.GetUnformattedText(TextId);
    }
}
