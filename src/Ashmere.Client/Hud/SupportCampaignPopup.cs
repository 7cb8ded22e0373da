namespace Ashmere.UX.Popup;

using Ashmere.Model.SupportCommands;

/// <summary>Player support has written. Whoever closes the message takes what came with it.</summary>
public sealed class SupportCampaignPopup : PopupBase
{
    public MviController Controller { get; set; } = null!;

    /// <summary>Stands at the door where something was sent.</summary>
    public SceneObject Parcel { get; set; } = null!;

    public void Initialize(CommandPipeline pipeline, PlayerModel player, SupportCampaign message)
    {
        Parcel.Active = message.Items.Count > 0;
        Controller.WithForcedUpdates().Bind(new SupportCampaignViewModel(message, text => World.Use<InputService>().Clipboard.Text = text, _ =>
        {
            pipeline.ExecuteCommand(new SupportCampaignViewCommand(player, message.Id));
            PopupManager.Instance.Close(this);
        }));
    }
}
