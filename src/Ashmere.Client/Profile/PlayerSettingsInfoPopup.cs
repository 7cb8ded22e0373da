namespace Ashmere.UX.Popup;

/// <summary>Explains what it means that a game is tied to an account, or isn't.</summary>
public sealed class PlayerSettingsInfoPopup : PopupBase
{
    private const float EnabledAlpha = 1, DisabledAlpha = 0.35f;

    public UiGroup GameSavedGroup { get; set; } = null!;

    public UiGroup GameNotSavedGroup { get; set; } = null!;

    public void Init(bool isGameSaved) =>
        (GameSavedGroup.Alpha, GameNotSavedGroup.Alpha) = isGameSaved ? (EnabledAlpha, DisabledAlpha) : (DisabledAlpha, EnabledAlpha);

    public void OnClickClose() => PopupManager.Instance.Close(this);
}
