namespace Ashmere.UX.Popup;

using Ashmere.Model.Analytics;

/// <summary>Invites the player to a page on the web.</summary>
public sealed class CampaignPopup : PopupBase
{
    private const string OpenUrlEvent = "CampaignPopup_OpenUrl";

    private CommandPipeline _pipeline = null!;

    public MviController Controller { get; set; } = null!;

    public void Init(CommandPipeline pipeline) => _pipeline = pipeline;

    public void OnOkClicked()
    {
        var url = Ged.Instance.GetConfig<string>("Campaign.OpenUrl");
        _pipeline.ExecuteCommand(new UniversalAnalyticsCommand(OpenUrlEvent, new() { [OpenUrlEvent] = url }));
        PopupManager.Instance.Close(this);
        World.Use<Device>().Open(url);
    }

    public void OnCancelClicked() => PopupManager.Instance.Close(this);

    protected override void OnStart() => Controller.Bind(new CampaignPopupViewModel());
}
