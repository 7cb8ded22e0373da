namespace Ashmere.Tests.Guild;

using Ashmere.StoryEngine;

public sealed class GuildControllerTests
{
    [Fact]
    public void A_guild_is_founded_found_joined_and_talked_in()
    {
        using var town = GuildClient.Found();
        GuildClient ada = new(town, 1, "Ada"), bo = new(town, 2, "Bo"), cy = new(town, 3, "Cy");
        var created = Guid.Empty;
        ada.Guilds.GuildCreated += (id, _) => created = id;
        ada.Guilds.CreateNewGuild("Night owls", "Hoo", "OWL", 1, 2, 3, 4, isOpenForEveryone: true);
        ada.Settle();
        Assert.Equal([GuildState.Creating, GuildState.Normal], ada.States);
        Assert.Equal((ada.Guilds.GuildId, "Night owls", "OWL", GuildRank.Leader), (created, ada.Guilds.GuildName, ada.Model.GuildTag, ada.Model.GuildRank));

        ada.Guilds.SendChatMessage("Anybody here?");
        ada.Settle();
        Assert.Equal(0, ada.Guilds.NewMessageCount);

        // The search finds it, near the place where it was founded.
        List<GuildDiscovery> found = [];
        town.World.Routines.Start(null, bo.Guilds.DiscoverMultipleGuildsByName("owl", (guilds, _) => found = guilds));
        bo.Settle();
        bo.Guilds.JoinGuild(Assert.Single(found));
        bo.Settle();
        Assert.Equal([GuildState.Joining, GuildState.Normal], bo.States);
        Assert.Contains("Anybody here?", bo.Lines);
        Assert.StartsWith("has joined", ada.Lines[^1]);
        Assert.Equal(1, ada.Guilds.NewMessageCount);
        ada.Guilds.MarkAllChatMessagesAsRead();
        Assert.Equal(0, ada.Guilds.NewMessageCount);

        // At a closed door somebody has to open.
        ada.Guilds.EditGuild("Night owls", "Hoo", "OWL", 1, 2, 3, 4, isOpenForEveryone: false);
        ada.Settle();
        cy.Guilds.JoinGuild(cy.Discover(created)!);
        cy.Settle();
        Assert.True(cy.Guilds.HavePendingRequestsChanged());
        Assert.NotNull(cy.Guilds.GetPendingRequestStatus(created));
        bo.Guilds.AcceptJoinRequest(cy.Id, cy.Model.InboxId);
        bo.Settle();
        Assert.Equal(GuildState.None, cy.Guilds.GuildState);
        ada.Guilds.AcceptJoinRequest(cy.Id, cy.Model.InboxId);
        // By now the request is gone.
        ada.Settle();
        ada.Guilds.AcceptJoinRequest(cy.Id, cy.Model.InboxId);
        ada.Settle();
        Assert.Equal((GuildState.Normal, created), (cy.Guilds.GuildState, cy.Model.GuildId));
        Assert.Equal(3, bo.Guilds.Guild!.Members.Count);
        Assert.All([ada, bo, cy], client => Assert.Empty(client.Play.Errors));
    }

    /// <summary>Guilds open with a level, in the middle of a session.</summary>
    [Fact]
    public void A_closed_guild_lets_in_who_was_too_new_when_the_session_began()
    {
        using var town = GuildClient.Found();
        GuildClient ada = new(town, 1, "Ada");
        ada.Guilds.CreateNewGuild("Night owls", "Hoo", "OWL", 1, 2, 3, 4, isOpenForEveryone: false);
        ada.Settle();
        var closed = new Model.Content.FeatureUnlocks { Id = nameof(Model.Content.GameFeature.GuildJoinEnabled), MasterEnabled = false, Active = true };
        GuildGame.Data.FeatureUnlocks!.Add(closed);
        GuildGame.Data.Initialize();
        GuildClient cy;
        try
        {
            cy = new(town, 3, "Cy");
            Assert.Equal(GuildState.Loading, cy.Guilds.GuildState);
        }
        finally
        {
            GuildGame.Data.FeatureUnlocks.Remove(closed);
            GuildGame.Data.Initialize();
        }

        cy.Guilds.Wake();
        cy.Guilds.JoinGuild(cy.Discover(ada.Guilds.GuildId)!);
        cy.Settle();
        ada.Guilds.AcceptJoinRequest(cy.Id, cy.Model.InboxId);
        ada.Settle();
        cy.Settle();
        Assert.Equal((GuildState.Normal, ada.Guilds.GuildId), (cy.Guilds.GuildState, cy.Model.GuildId));
    }

    [Fact]
    public void Whoever_asked_a_closed_guild_gets_in_also_if_guilds_opened_meanwhile()
    {
        using var town = GuildClient.Found();
        GuildClient ada = new(town, 1, "Ada");
        ada.Guilds.CreateNewGuild("Night owls", "Hoo", "OWL", 1, 2, 3, 4, isOpenForEveryone: false);
        ada.Settle();
        var closed = new Model.Content.FeatureUnlocks { Id = "GuildJoinEnabled", MasterEnabled = false, Active = true };
        GuildGame.Data.FeatureUnlocks!.Add(closed);
        GuildGame.Data.Initialize();
        GuildClient cy = new(town, 3, "Cy");
        Assert.Equal(GuildState.Loading, cy.Guilds.GuildState);
        GuildGame.Data.FeatureUnlocks.Remove(closed);
        GuildGame.Data.Initialize();

        cy.Guilds.Wake();
        cy.Guilds.JoinGuild(cy.Discover(ada.Guilds.GuildId)!);
        cy.Settle();
        ada.Guilds.AcceptJoinRequest(cy.Id, cy.Model.InboxId);
        ada.Settle();
        Assert.Equal((GuildState.Normal, ada.Guilds.GuildId), (cy.Guilds.GuildState, cy.Model.GuildId));
    }

    [Fact]
    public void Whoever_goes_or_has_to_go_is_free_for_another_guild()
    {
        using var town = GuildClient.Found();
        GuildClient ada = new(town, 1, "Ada"), bo = new(town, 2, "Bo"), cy = new(town, 3, "Cy");
        Guid owls = Found(ada, "Owls"), foxes = Found(bo, "Foxes");
        cy.Guilds.JoinGuild(cy.Discover(owls)!);
        cy.Settle();
        Assert.Equal(owls, cy.Guilds.GuildId);

        // The old guild has let go of him before he knocks at the new one.
        cy.Guilds.SwitchGuild(cy.Discover(foxes)!);
        cy.Settle();
        Assert.Equal((foxes, foxes), (cy.Guilds.GuildId, cy.Model.GuildId));
        Assert.False(ada.Guilds.Guild!.HasMember(cy.Id));
        Assert.StartsWith("has left", ada.Lines[^1]);
        Assert.DoesNotContain(cy.Guilds.Messages, line => line.BrokerId == ada.Guilds.CurrentChatBrokerId);

        // Ada throws him out as he goes. He is told, once, and stays where he is now.
        for (var i = 0; i < 2; i++)
            ada.Play.Pipeline.ExecuteCommand(new KickGuildMemberCommand(ada.Model, new PlayerInbox(cy.Id, cy.Model.InboxId), "Out", permanent: false));
        ada.Settle();
        Assert.Equal((1, foxes), (cy.Inbox.Inbox!.GuildKickNotifications.Count, cy.Model.GuildId));

        bo.Play.Pipeline.ExecuteCommand(new KickGuildMemberCommand(bo.Model, new PlayerInbox(cy.Id, cy.Model.InboxId), "Out", permanent: true));
        bo.Settle();
        Assert.Equal((GuildState.None, Guid.Empty, ""), (cy.Guilds.GuildState, cy.Model.GuildId, cy.Model.GuildName));
        Assert.Equal([foxes], cy.Model.BannedFromGuilds);

        // A door that is shut for him, and one behind which no chair is left.
        List<Guid> failed = [];
        cy.Guilds.JoinFailed += failed.Add;
        cy.Guilds.JoinGuild(cy.Discover(foxes)!);
        cy.Settle();
        Assert.Equal((GuildState.None, Guid.Empty), (cy.Guilds.GuildState, cy.Guilds.GuildId));
        Assert.Equal([foxes], failed);
        cy.Guilds.JoinGuild(cy.Discover(owls)!);
        cy.Settle();
        Assert.Equal(owls, cy.Guilds.GuildId);

        Assert.All([ada, bo, cy], client => Assert.Empty(client.Play.Errors));

        static Guid Found(GuildClient founder, string name)
        {
            founder.Guilds.CreateNewGuild(name, "", name[..3], 0, 0, 0, 0, isOpenForEveryone: true);
            founder.Settle();
            return founder.Guilds.GuildId;
        }
    }

    /// <summary>A season's reward keeps him, and what he wanted then is no plan for later.</summary>
    [Fact]
    public void A_reward_that_waits_keeps_the_player_and_cancels_his_move()
    {
        using var town = GuildClient.Found();
        GuildClient ada = new(town, 1, "Ada"), bo = new(town, 2, "Bo");
        foreach (var client in (GuildClient[])[ada, bo])
        {
            client.Guilds.CreateNewGuild("Owls", "", "OWL", 0, 0, 0, 0, isOpenForEveryone: true);
            client.Settle();
        }

        var home = ada.Guilds.GuildId;
        // A clock that was ahead has granted it too early.
        ada.Guilds.Guild!.PendingSeasonEndRewards[ada.Id] = new QuestSeasonEndReward { SeasonId = "Winter" };
        Assert.False(ada.Guilds.HasPendingQuestSeasonEndReward());
        ada.Guilds.Guild.PendingSeasonEndRewards[ada.Id] = new QuestSeasonEndReward();
        ada.Guilds.SwitchGuild(ada.Discover(bo.Guilds.GuildId)!);
        ada.Settle();
        Assert.Equal((GuildState.Normal, home), (ada.Guilds.GuildState, ada.Guilds.GuildId));

        ada.Guilds.LeaveGuild(false, GuildMemberRemovalReason.Voluntary);
        ada.Settle();
        Assert.Equal(GuildState.None, ada.Guilds.GuildState);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_level_that_allows_guilds_counts_at_once(bool knowsLamplighters)
    {
        using var game = new GameRun();
        game.EnterMap();
        game.EnterMap(3);
        var session = GameRun.States.GlobalState!;
        if (knowsLamplighters)
            MeetLamplighters(game, session);
        Assert.Equal(GuildState.Loading, session.GuildController.GuildState);
        session.Player!.Checkpoints.SetPassed(Checkpoint.PlayerLevel(4), session.Pipeline.Time);
        game.Popup<MapHUD>().SocialButton.Clicked.Tell();
        game.Popup<SocialWidget>();
        Assert.Equal(GuildState.None, session.GuildController.GuildState);
    }

    /// <summary>The guild of the first hour takes in those who may not join any other, and lets them go again.</summary>
    private static void MeetLamplighters(GameRun game, GlobalState session)
    {
        session.Player!.Checkpoints.Checkpoints.Remove(Checkpoint.TutorialIntroCompleted);
        session.Player.StoryProgress.SetActiveChapter(nameof(Combat103));
        session.GuildController.CreateTutorialGuild();
        game.Until(() => session.GuildController is { GuildState: GuildState.Normal } guilds && guilds.IsTutorialGuild() && session.GuildQuestController.GuildQuest != null);
        session.GuildController.LeaveGuild(false, GuildMemberRemovalReason.Voluntary);
        game.Until(() => session.Player.GuildId == Guid.Empty && session.GuildController.GuildState != GuildState.Leaving);
        session.Player.StoryProgress.SetActiveChapter(StoryModel.EndOfStoryChapterId);
    }
}
