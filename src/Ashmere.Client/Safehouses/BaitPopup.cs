namespace Ashmere.UX.Popup;

using Ashmere.Map;
using Ashmere.Model.Map;
using Ashmere.UX.ViewModel;

/// <summary>The sheet before a fight at a bait. Drawn up, it shows who has stayed longest, or the cards to choose from.</summary>
public sealed class BaitPopup : PopupBase, ISelectorPopup
{
    private MapController? _controller;
    private CommandPipeline _pipeline = null!;
    private MissionPoint? _point;
    private BaitViewModel? _viewModel;

    public ShelfBehaviour BottomShelf { get; set; } = null!;

    /// <summary>Shows the bait and its leaderboard.</summary>
    public MviController Content { get; set; } = null!;

    /// <summary>The heroes or weapons to choose from.</summary>
    public MviController Selector { get; set; } = null!;

    /// <summary>In the place of the selector.</summary>
    public SceneObject Leaderboard { get; set; } = null!;

    /// <summary>Has a child for each bait, by the name of its item.</summary>
    public SceneObject Bells { get; set; } = null!;

    public Color UserColor { get; set; }
    public Color NonUserColor { get; set; }
    public Color HasEnoughAmmoLabelColor { get; set; }
    public Color NotEnoughAmmoLabelColor { get; set; }

    /// <param name="bait">As its region has it.</param>
    /// <param name="missionPoint">Where the player meets it.</param>
    /// <param name="regionId">Of the shared model.</param>
    /// <param name="playerController">The player.</param>
    /// <param name="controller">Leads to the fight. A preview has none.</param>
    /// <param name="guilds">Know the names of guilds, and who is in the player's own.</param>
    /// <param name="playerInfos">Know the other players.</param>
    /// <param name="guildQuests">Mark cards that would help with them.</param>
    /// <param name="quests">Mark cards that would help with them, too.</param>
    /// <param name="pipeline">The session.</param>
    public void Initialize(
        BaitModel bait, MissionPoint missionPoint, Guid regionId, PlayerController playerController, MapController? controller, GuildController? guilds,
        PlayerInfoController? playerInfos, ICardQuests? guildQuests, ICardQuests? quests, CommandPipeline pipeline)
    {
        (_controller, _pipeline, _point) = (controller, pipeline, missionPoint);
        controller?.FillLoadout();
        foreach (var bells in Bells.Transform.Children)
            bells.Owner.Active = bells.Owner.Name == bait.ItemId;
        _viewModel = new BaitViewModel(this, bait, missionPoint, regionId, playerController, controller, guilds, playerInfos, guildQuests, quests, pipeline);
        Content.Bind(_viewModel).WithUpdatesAfterCommands(pipeline).WithIntervalUpdates(IntervalUpdateUnit.Milliseconds, 1000);
        SetSelectorVisible(false);
        pipeline.OnSharedCommandExecuted += OnSharedCommandExecuted;
    }

    public override void OnOpen()
    {
        base.OnOpen();
        BottomShelf.OpenMinimized();
    }

    public override void OnClose()
    {
        base.OnClose();
        _pipeline?.OnSharedCommandExecuted -= OnSharedCommandExecuted;
        _controller?.OnDetailsViewClosed();
    }

    /// <summary>The player may have upgraded or healed somebody meanwhile.</summary>
    public override void OnFocus()
    {
        base.OnFocus();
        _viewModel?.UpdateLoadout();
    }

    /// <summary>The marker of that bait has gone.</summary>
    public void CloseIfMissionPoint(MissionPoint? missionPoint)
    {
        if (_point != null && missionPoint?.Id == _point.Id)
            ClosePopup();
    }

    public void ClosePopup() => PopupManager.Instance.Close(this);

    public void OnChoose(string itemId, ItemType itemType)
    {
        OnFocus();
        SetSelectorVisible(false);
        BottomShelf.AnimateScrollPos(0);
    }

    /// <summary>Draws the sheet up, for the player to choose.</summary>
    public void OpenSelector(MapEncounterPopup.SelectorViewModel cards)
    {
        SetSelectorVisible(true);
        Selector.Bind(cards).WithForcedUpdates();
        BottomShelf.AnimateScrollPos(Selector.Owner.Rect().PreferredSize.Y);
    }

    private void SetSelectorVisible(bool visible) => (Selector.Owner.Active, Leaderboard.Active) = (visible, !visible);

    private void OnSharedCommandExecuted(Guid senderId, ISharedCommand command)
    {
        if (command is SetLeaderboardStatsSharedCommand)
            _viewModel?.RefreshBaitPlayerData();
    }
}
