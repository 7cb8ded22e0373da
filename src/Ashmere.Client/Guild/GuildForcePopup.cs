namespace Ashmere.UX.Popup;

/// <summary>Tells the player which guild he is in now: one was chosen for him.</summary>
public sealed class GuildForcePopup : PopupBase
{
    /// <summary>Who was shown a guild to choose isn't put into one before the game starts anew.</summary>
    public static bool InvalidForThisSession { get; set; }

    public MviController Controller { get; set; } = null!;

    public void Init() => Controller.Bind(new GuildForceViewModel());

    public void OnOkClicked() => PopupManager.Instance.Close(this);
}
