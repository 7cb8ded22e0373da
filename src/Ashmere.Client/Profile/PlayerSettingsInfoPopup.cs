using Korvane.Engine;
using Korvane.Sdk.UX.Popup;

namespace Ashmere.UX.Popup;

/// <summary>Explains what it means that a game is tied to an account, or isn't.</summary>
public sealed class PlayerSettingsInfoPopup : PopupBase
{
    private const float c_enabledAlpha = 1, c_disabledAlpha = 0.35f;

    public UiGroup GameSavedGroup { get; set; } = null!;

    public UiGroup GameNotSavedGroup { get; set; } = null!;

    public void Init(bool isGameSaved) =>
        (GameSavedGroup.Alpha, GameNotSavedGroup.Alpha) = isGameSaved ? (c_enabledAlpha, c_disabledAlpha) : (c_disabledAlpha, c_enabledAlpha);

    public void OnClickClose() => PopupManager.Instance.Close(this);
}
