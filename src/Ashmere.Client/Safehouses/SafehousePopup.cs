namespace Ashmere.UX.Popup;

using Ashmere.Map;

/// <summary>A safehouse from near by: how many it still needs, what the player's survivors are worth, and who else came.</summary>
public sealed class SafehousePopup : PopupBase
{
    private MapController? _controller;
    private SafehouseModel? _safehouse;

    public ShelfBehaviour BottomShelf { get; set; } = null!;

    public MviController Controller { get; set; } = null!;

    /// <summary>Draws the sheet up to those who brought somebody, and down again.</summary>
    public SceneObject ShowListButton { get; set; } = null!;

    public SceneObject HideListButton { get; set; } = null!;

    public float ShowListScrollPosPerContributor { get; set; }
    public float ShowListMaxScrollPos { get; set; }
    public Color UserColor { get; set; }
    public Color NonUserColor { get; set; }

    /// <param name="safehouse">As its region has it.</param>
    /// <param name="regionId">Of the shared model.</param>
    /// <param name="player">Who stands before it.</param>
    /// <param name="controller">Brings survivors there. A preview has none.</param>
    /// <param name="guilds">Know who is in the player's own.</param>
    /// <param name="playerInfos">Know the other players.</param>
    /// <param name="pipeline">The session.</param>
    public void Initialize(
        SafehouseModel safehouse, Guid regionId, PlayerModel player, MapController? controller, GuildController? guilds, PlayerInfoController? playerInfos,
        CommandPipeline pipeline)
    {
        (_controller, _safehouse) = (controller, safehouse);
        Controller.Bind(new SafehouseViewModel(this, safehouse, regionId, player, controller, guilds, playerInfos, pipeline))
            .WithUpdatesAfterCommands(pipeline).WithUpdatesAfterSharedCommands(pipeline).WithIntervalUpdates(IntervalUpdateUnit.Milliseconds, 1000);
        ShowList(false);
    }

    public override void OnOpen()
    {
        base.OnOpen();
        BottomShelf.OpenMinimized();
        StoryManager.Instance.Event(GameEvent.SafehousePopupOpened, null);
    }

    public override void OnClose()
    {
        base.OnClose();
        _controller?.OnDetailsViewClosed();
    }

    public void ClosePopup() => PopupManager.Instance.Close(this);

    /// <summary>The marker of that house has gone.</summary>
    public void CloseIfSafehouse(SafehouseModel safehouse)
    {
        if (safehouse == _safehouse)
            ClosePopup();
    }

    public void OnShowListPressed()
    {
        BottomShelf.AnimateScrollPos(MathF.Min(ShowListScrollPosPerContributor * _safehouse!.Contributors.Count, ShowListMaxScrollPos));
        ShowList(true);
    }

    public void OnHideListPressed()
    {
        BottomShelf.AnimateScrollPos(0);
        ShowList(false);
    }

    private void ShowList(bool shown) => (ShowListButton.Active, HideListButton.Active) = (!shown, shown);
}
