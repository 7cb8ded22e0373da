using Ashmere.Model.Analytics;
using Ashmere.Model.Content;
using Korvane.Engine;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.UX.Mvi;
using Korvane.Sdk.UX.Popup;

namespace Ashmere.UX.Popup;

/// <summary>Invites the player to a page on the web.</summary>
public sealed class CampaignPopup : PopupBase
{
    private const string c_openUrlEvent = "CampaignPopup_OpenUrl";

    private CommandPipeline _pipeline = null!;

    public MviController Controller { get; set; } = null!;

    public void Init(CommandPipeline pipeline) => _pipeline = pipeline;

    public void OnOkClicked()
    {
        string url = Ged.Instance.GetConfig<string>("Campaign.OpenUrl");
        _pipeline.ExecuteCommand(new UniversalAnalyticsCommand(c_openUrlEvent, new() { [c_openUrlEvent] = url }));
        PopupManager.Instance.Close(this);
        World.Use<Device>().Open(url);
    }

    public void OnCancelClicked() => PopupManager.Instance.Close(this);

    protected override void OnStart() => Controller.Bind(new CampaignPopupViewModel());
}
