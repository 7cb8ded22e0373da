namespace Ashmere.UX;

using Ashmere.States;

/// <summary>Tells in the settings whether the game is tied to an account. It hides where the device has none.</summary>
public sealed class GameSaveSettings : SceneComponent
{
    private SocialController? _social;

    public UiImage StateIcon { get; set; } = null!;

    public UiText StateText { get; set; } = null!;

    public UiButton ConnectButton { get; set; } = null!;

    public UiText ConnectText { get; set; } = null!;

    /// <summary>Turns while the account is asked.</summary>
    public SceneObject ConnectingOverlay { get; set; } = null!;

    public Color SavedColor { get; set; }

    public Color NotSavedColor { get; set; }

    public void Initialize()
    {
        Leave();
        _social = StateManager.Instance.GlobalState?.SocialController;
        Owner.Active = _social is { HasAccounts: true };
        if (!Owner.Active)
            return;
        _social!.GameSaveStatusChanged += Refresh;
        Refresh(_social.IsGameSaved);
    }

    public void Leave() => _social?.GameSaveStatusChanged -= Refresh;

    public void OnConnectClicked()
    {
        ConnectingOverlay.Active = true;
        _social!.Login();
    }

    public void OnInfoClicked() => PopupManager.Instance.Open<PlayerSettingsInfoPopup>(
        PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive, popup => popup.Init(_social!.IsLogged));

    public void OnAchievementsClicked() => _social!.ShowAchievements();

    protected override void OnDestroy() => Leave();

    private void Refresh(bool isSaved)
    {
        var connected = _social!.IsLogged;
        ConnectingOverlay.Active = false;
        ConnectButton.Interactable = !connected;
        var texts = Localization.Instance;
        ConnectText.Text = connected ? texts.GetText("PlayerSettings.ConnectButton.Connected") : texts.GetText("PlayerSettings.ConnectButton");
        StateText.Text = connected ? texts.GetText("PlayerSettings.GameSaved") : texts.GetText("PlayerSettings.GameNotSaved");
        StateIcon.Sprite = SpriteDefinitions.Instance.Get(connected ? "Checkmark" : "Cross");
        StateIcon.Color = connected ? SavedColor : NotSavedColor;
    }
}
