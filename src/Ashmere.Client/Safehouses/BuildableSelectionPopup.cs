namespace Ashmere.UX.Popup;

using Ashmere.Map;

/// <summary>All that can be built of one kind, and what it costs.</summary>
public sealed class BuildableSelectionPopup : PopupBase
{
    public MviController Controller { get; set; } = null!;

    public void Initialize(PlayerController playerController, MapController? mapController, CommandPipeline pipeline, ItemType itemType)
    {
        var viewModel = new BuildableSelectionViewModel(mapController, playerController.Player);
        viewModel.InitBuildables(playerController, itemType);
        Controller.Bind(viewModel).WithUpdatesAfterCommands(pipeline);
    }

    public override void OnOpen()
    {
        base.OnOpen();
        StoryManager.Instance.Event(GameEvent.BuildableSelectionPopupOpened, null);
    }

    public override void OnClose()
    {
        base.OnClose();
        StoryManager.Instance.Event(GameEvent.BuildableSelectionPopupClosed, null);
    }
}
