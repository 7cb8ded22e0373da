namespace Ashmere.Tests.Guild;

using Ashmere.Content.Screens;
using Korvane.Sdk.Client.Tests.Backend.Fixtures;

public sealed class BoardScreenTests
{
    private static bool IsCurtainDown => PopupManager.Instance.GetFromCache<TransitionHUD>() is { State: not PopupBase.PopupState.Closed };

    [Fact]
    public void An_open_board_follows_the_guild_and_builds_nothing_anew()
    {
        using var town = GuildClient.Found();
        (var ada, var bo) = FoundGuild(town);
        var popup = Open(town, bo);
        var squares = popup.Owner.GetAllBelow<BoardStone>();
        Assert.Equal(25, squares.Count);
        var board = GetBoard(popup);
        Assert.Equal(QuestTaskFace.Locked, board.Tasks[24].Face);

        PlayEvening(ada, 12);
        Assert.Equal((QuestTaskFace.Ready, QuestTaskFace.Claimable, QuestTaskFace.Open), (board.Tasks[24].Face, board.Tasks[1].Face, board.Tasks[0].Face));
        Assert.True(board.NearestTask is { CompletedAmount: > 0 and < 1 });
        Assert.Same(board, GetBoard(popup));
        Assert.Equal(squares, popup.Owner.GetAllBelow<BoardStone>());

        // The chest comes, and takes the curtain with it.
        board.Event("SelectTask", board.Tasks[24], null);
        Wait(bo, 4);
        Assert.True(PopupManager.Instance.IsOpen<RewardPopup>());
        Assert.False(IsCurtainDown);
        Assert.All([ada, bo], client => Assert.Empty(client.Play.Errors));
    }

    /// <summary>He takes what the board owes him and leaves, and his own guild has the same one.</summary>
    [Fact]
    public void What_another_guild_has_paid_is_collected_on_the_board()
    {
        using var town = GuildClient.Found();
        (var ada, var bo) = FoundGuild(town);
        PlayEvening(ada, 12);
        var board = bo.Boards.GuildQuest!;
        bo.Boards.CollectTaskBatch(board.CurrentTasks.FindAll(task => board.IsComplete(task, 0)), 0);
        Wait(bo, 2);
        bo.Guilds.LeaveGuild(false, GuildMemberRemovalReason.Voluntary);
        Wait(bo, 2);
        bo.Guilds.CreateNewGuild("Grey herons", "", "GREY", 0, 0, 0, 0, isOpenForEveryone: true);
        Wait(bo, 4);

        var tasks = GetBoard(Open(town, bo)).Tasks;
        Assert.Equal((QuestTaskFace.Opened, QuestTaskFace.Locked), (tasks[24].Face, tasks[4].Face));
        Assert.Equal((QuestTaskFace.Open, true, false), (tasks[1].Face, tasks[1].Look.IsCollected, tasks[0].Look.IsCollected));
    }

    [Fact]
    public void Nobody_is_left_behind_the_curtain()
    {
        using var town = GuildClient.Found();
        (var ada, var bo) = FoundGuild(town);
        var popup = Open(town, bo);
        PlayEvening(ada, 12);

        // He opens the chest while she shows him the door.
        ada.Play.Pipeline.ExecuteCommand(new KickGuildMemberCommand(ada.Model, new PlayerInbox(bo.Id, bo.Model.InboxId), null, permanent: false));
        town.Run(100);
        var board = GetBoard(popup);
        board.Event("SelectTask", board.Tasks[24], null);
        Wait(bo, 12);
        Assert.Equal(Guid.Empty, bo.Model.GuildId);
        Assert.False(IsCurtainDown);
        Assert.True(GetBoard(popup).ShowJoinAGuildOverlay);

        // Back again, and late: what the others did isn't his.
        bo.Guilds.JoinGuild(bo.Discover(ada.Guilds.GuildId)!);
        Wait(bo, 4);
        board = GetBoard(popup);
        Assert.False(board.ShowJoinAGuildOverlay || board.ShowLoadingIndicator);
        Assert.Equal(25, popup.Owner.GetAllBelow<BoardStone>().Count);
    }

    [Fact]
    public void The_next_tier_comes_under_the_open_board()
    {
        using var town = GuildClient.Found();
        (var ada, var bo) = FoundGuild(town);
        var popup = Open(town, bo);
        var first = bo.Boards.GuildQuest!;
        for (var index = 0; index < 3; index++)
        {
            PlayEvening(ada, 1000);
            foreach (var task in first.CurrentTasks)
                bo.Boards.CollectTask(task, index);
            Wait(bo, 1);
            Assert.Equal(index, popup.BoardIndex);
            var board = GetBoard(popup);
            Assert.True(board.IsActiveCompletedBoardClaim);
            board.Event("CollectBoard", null, null);
            Wait(bo, 4);
            popup.OnFocus();
        }

        Wait(bo, 6);
        Assert.NotSame(first, bo.Boards.GuildQuest);
        Assert.Equal((2, 0, false), (bo.Boards.GuildQuest!.TierLevel, popup.BoardIndex, GetBoard(popup).ShowLoadingIndicator));
        Assert.Equal(QuestTaskFace.Open, GetBoard(popup).Tasks[0].Face);
    }

    /// <summary>Three more boards lift a guild above the highest tier, and it plays that one's again.</summary>
    [Fact]
    public void A_guild_above_all_tiers_is_in_the_highest()
    {
        using var town = GuildClient.Found();
        (var ada, _) = FoundGuild(town);
        ada.Guilds.Guild!.SanitizedGuildQuestTierLevel = ada.Boards.GuildQuest!.TierLevel = 6;
        QuestBoardViewModel page = new(ada.Boards, GuildScreens.Put<QuestPopup>(town.World), ada.Infos, ada.Guilds, new(ada.Model));
        Assert.Equal(("Tier 5", ""), (page.BoardTitle, page.NextTier));
        Assert.Equal([5], new QuestTiersViewModel(ada.Boards, ada.Guilds).Tiers.Where(tier => tier.IsCurrent).Select(tier => tier.Tier));
        QuestSeasonEndViewModel end = new(new() { GachaName = "SeasonReward", GachaLevel = 5, TierLevel = 6, SeasonId = "Winter" }, null);
        Assert.Equal((5, "Half sun"), (end.TierLevel, end.TierName));
    }

    private static (GuildClient Leader, GuildClient Member) FoundGuild(BackendTown town)
    {
        GuildClient ada = new(town, 1, "Ada"), bo = new(town, 2, "Bo");
        ada.Guilds.CreateNewGuild("Night owls", "", "OWL", 0, 0, 0, 0, isOpenForEveryone: true);
        ada.Settle();
        bo.Guilds.JoinGuild(bo.Discover(ada.Guilds.GuildId)!);
        bo.Settle();
        town.World.SceneSource = SceneDesign.Find;
        town.World.Keep(PopupDesign.SharedCamera());
        DesktopActivity.Install(town.World);
        PopupManager.Instance.OpenHud<TransitionHUD>(PopupManager.OpenFlags.OpenHidden, curtain => curtain.Init(0, 0, 0, 2.5f));
        // Its introduction would cover the board.
        town.World.Use<Preferences>().Set(QuestPopup.IntroducedSeasonKey, ada.Boards.GuildQuest!.SeasonId!);
        return (ada, bo);
    }

    private static QuestPopup Open(BackendTown town, GuildClient client)
    {
        var popup = GuildScreens.Put<QuestPopup>(town.World);
        popup.Initialize(client.Boards, client.Infos, client.Guilds, new PlayerController(client.Model));
        popup.OnFocus();
        client.Settle();
        return popup;
    }

    private static QuestBoardViewModel GetBoard(QuestPopup popup) => (QuestBoardViewModel)popup.Controller.ViewModel!;

    private static void PlayEvening(GuildClient client, int amount)
    {
        client.Play.Pipeline.ExecuteCommand(new PlayEveningCommand { Player = new ModelRef<PlayerModel>(client.Model), Amount = amount });
        Wait(client, 1);
    }

    private static void Wait(GuildClient client, int times)
    {
        for (var i = 0; i < times; i++)
            client.Settle();
    }
}
