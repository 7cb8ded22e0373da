namespace Korvane.Sdk.UX.Globalization;

using Korvane.Engine;

/// <summary>Writes the text of a key into the text beside it, in whatever language is chosen.</summary>
public sealed class UITextLocalizer : SceneComponent
{
    public string TextId { get; set; } = "";

    protected override void OnStart()
    {
        Localize();
        Localization.Instance.OnLanguageChanged += OnLanguageChanged;
    }

    protected override void OnDestroy() => Localization.Instance.OnLanguageChanged -= OnLanguageChanged;

    private void OnLanguageChanged(string language) => Localize();

    private void Localize()
    {
        if (Localization.Instance.Ready && Get<UiText>() is { } text)
            text.Text = Localization.Instance.GetUnformattedText(TextId);
    }
}
