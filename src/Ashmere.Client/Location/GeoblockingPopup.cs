namespace Ashmere.UX.Popup;

/// <summary>Tells a player that the game isn't there yet where he stands.</summary>
public sealed class GeoblockingPopup : PopupBase
{
    private PlayerModel? _player;

    public UiButton PreRegisterButton { get; set; } = null!;

    public UiButton HelpButton { get; set; } = null!;

    public void Initialize(CommandPipeline pipeline, PlayerModel player) => _player = player;

    protected override void OnStart()
    {
        PreRegisterButton.Clicked.Listen(() => World.Use<Device>().Open(Localization.Instance.GetText("Map.ContentNotAvailable.PreregisterLink")));
        HelpButton.Clicked.Listen(() => HelpshiftManager.Instance.ShowSingleFAQ(
            Ged.Instance.GetConfig<string>("GeoblockingPopup.HelpshiftFAQ"), ["geoblock"], _player));
    }
}
