using Ashmere.Client.Services;
using Ashmere.Map;
using Ashmere.Model;
using Ashmere.StoryEngine;
using Korvane.Engine;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.UX.Mvi;
using Korvane.Sdk.UX.Popup;

namespace Ashmere.UX.Popup;

/// <summary>A safehouse from near by: how many live there, what they need, and what the player's survivors are worth.</summary>
public sealed class SafehousePopup : PopupBase
{
    private MapController? _controller;

    public MviController Controller { get; set; } = null!;

    public void Initialize(SafehouseModel safehouse, MapController? controller, PlayerModel player, Guid regionId, CommandPipeline pipeline)
    {
        _controller = controller;
        Controller.Bind(new SafehouseViewModel(safehouse, controller, player, regionId, pipeline))
            .WithUpdatesAfterCommands(pipeline).WithUpdatesAfterSharedCommands(pipeline);
    }

    public override void OnOpen()
    {
        base.OnOpen();
        StoryManager.Instance.Event(GameEvent.SafehousePopupOpened, null);
    }

    public override void OnClose()
    {
        base.OnClose();
        _controller?.OnDetailsViewClosed();
    }
}
