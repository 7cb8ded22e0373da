namespace Ashmere.Tests.Guild;

using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using Ashmere.Content.Screens;
using Vexo.Sdk;

public sealed class GuildScreenTests
{
    [Fact]
    public void What_the_chat_says_by_itself_stays_true_and_fits_who_reads_it()
    {
        using var town = GuildClient.Found();
        _ = new GuildScreens(town, new GuildClient(town, 1, "Ada"));
        SystemChatSharedMessage season = new()
        {
            MessageType = ChatConstants.QuestBoardSeasonNotification, Time = new DateTimeOffset(2027, 1, 12, 0, 0, 0, TimeSpan.Zero).ToUnixTimeMilliseconds(),
            Data = { [ChatConstants.SeasonId] = "Thaw", [ChatConstants.TimeLeft] = (14 * TimeSpan.MillisecondsPerDay).ToString(CultureInfo.InvariantCulture) },
        };
        Assert.Equal("Ice season lasts until Jan 25, 2027.", SystemChatMessageBuilder.GetMessageBody(season, ""));
        SystemChatSharedMessage gift = new() { MessageType = ChatConstants.GuildRewardNotification, Data = { ["RewardId"] = "GuildFire" } };
        Assert.Equal("For everybody", SystemChatMessageBuilder.GetMessageTitle(gift));
        Assert.StartsWith("Ada has brought a bonfire. ", SystemChatMessageBuilder.GetMessageBody(gift, "Ada"), StringComparison.Ordinal);
        Assert.StartsWith("You have brought a bonfire. ", SystemChatMessageBuilder.GetMessageBody(gift, "You", isSelf: true), StringComparison.Ordinal);
    }

    /// <summary>Whatever one does, the other sees, on whichever view is open.</summary>
    [Fact]
    public void Two_players_see_what_the_other_does()
    {
        using var town = GuildClient.Found();
        GuildClient ada = new(town, 1, "Ada"), bo = new(town, 2, "Bo");
        GuildScreens adas = new(town, ada), bos = new(town, bo);
        ada.Guilds.CreateNewGuild("Night owls", "Hoo", "OWL", 1, 2, 3, 4, isOpenForEveryone: false);
        ada.Settle();
        Assert.Contains("Night owls", adas.Words);
        var owls = ada.Guilds.GuildId;

        // He knocks; her inbox tells from behind its tab, and then from the front.
        bos.ShowInfo(owls);
        bos.Press(bos.Info.Owner, "Request");
        Assert.True(adas.Widget.InboxBadge.Indicator.Active);
        adas.Open(SocialWidget.SocialMode.Inbox);
        Assert.Contains("Bo would like to join", adas.Words);
        adas.ShowInfo(owls);
        Assert.Contains("Requests: 1", adas.WordsOfInfo);
        adas.Press(adas.Info.Owner, "Accept");
        Assert.Contains("Members: 2/30", adas.WordsOfInfo);
        Assert.DoesNotContain("would like to join", adas.Words);
        Assert.Contains("Night owls", bos.Words);
        Assert.Contains("Members: 2/30", bos.WordsOfInfo);

        adas.Open(SocialWidget.SocialMode.Chat);
        ada.Guilds.SendChatMessage("Soup at eight");
        ada.Settle();
        Assert.Contains("Soup at eight", bos.Words);
        ada.Play.Pipeline.ExecuteCommand(new PromoteDemoteGuildRankCommand(ada.Model, bo.Id, true));
        ada.Settle();
        Assert.Contains("Officer", bos.WordsOfInfo);

        // Thrown out in the middle of a word, on any view.
        bos.Widget.Owner.GetBelow<SocialChatView>()!.SayInput.Focus();
        bos.Open(SocialWidget.SocialMode.Search);
        ada.Play.Pipeline.ExecuteCommand(new KickGuildMemberCommand(ada.Model, new PlayerInbox(bo.Id, bo.Model.InboxId), null, permanent: false));
        ada.Settle();
        Assert.Equal(GuildState.None, bo.Guilds.GuildState);
        Assert.Equal(SocialWidget.SocialMode.Chat, bos.Widget.DefaultMode);
        Assert.DoesNotContain("Soup at eight", bos.Words);
        Assert.DoesNotContain("Write to your guild", bos.Words);
        Assert.Contains("Members: 1/30", adas.WordsOfInfo);
        Assert.All([ada, bo], client => Assert.Empty(client.Play.Errors));
    }

    [Fact]
    public void Both_see_who_leads_who_is_shut_out_and_who_may_come_back()
    {
        using var town = GuildClient.Found();
        GuildClient ada = new(town, 1, "Ada"), bo = new(town, 2, "Bo");
        GuildScreens adas = new(town, ada), bos = new(town, bo);
        ada.Guilds.CreateNewGuild("Night owls", "Hoo", "OWL", 1, 2, 3, 4, isOpenForEveryone: true);
        ada.Settle();
        var owls = ada.Guilds.GuildId;
        bos.ShowInfo(owls);
        bos.Press(bos.Info.Owner, "Join");
        adas.ShowInfo(owls);
        ada.Guilds.SendChatMessage("Hear, hear");
        bo.Play.Pipeline.ExecuteCommand(new MutePlayerCommand(bo.Model, ada.Id));
        bos.Widget.Refresh();
        bo.Settle();
        Assert.DoesNotContain("Hear, hear", bos.Words);

        // Up to the top, and one more step: there can only be one leader.
        for (var i = 0; i < 4; i++)
        {
            ada.Play.Pipeline.ExecuteCommand(new PromoteDemoteGuildRankCommand(ada.Model, bo.Id, true));
            ada.Settle();
        }

        Assert.Equal((GuildRank.CoLeader, GuildRank.Leader), (ada.Guilds.Guild!.GetRank(ada.Id), ada.Guilds.Guild.GetRank(bo.Id)));
        Assert.Contains("Leader", adas.WordsOfInfo);
        bo.Play.Pipeline.ExecuteCommand(new KickGuildMemberCommand(bo.Model, new PlayerInbox(ada.Id, ada.Model.InboxId), null, permanent: true));
        bo.Settle();
        Assert.Contains("Shut", adas.WordsOfInfo);
        Assert.Contains("Members: 1/30", bos.WordsOfInfo);
        adas.Open(SocialWidget.SocialMode.Inbox);
        Assert.Contains("Night owls", adas.Words);

        bo.Play.Pipeline.ExecuteCommand(new UnbanPlayersFromGuildCommand(
            bo.Model, [new UnbanPlayerData { PlayerId = ada.Id, PlayerInboxId = ada.Model.InboxId, UnbanMessage = "Back" }]));
        bo.Settle();
        Assert.Contains("You may join Night owls again.", adas.Words);
        adas.ShowInfo(owls);
        adas.Press(adas.Info.Owner, "Join");
        Assert.Equal(2, bo.Guilds.Guild!.Members.Count);
        Assert.Contains("Members: 2/30", bos.WordsOfInfo);
    }

    [Fact]
    public void Whoever_is_muted_in_the_list_of_members_is_marked_at_once()
    {
        using var town = GuildClient.Found();
        town.World.Keep(PopupDesign.SharedCamera());
        GuildClient ada = new(town, 1, "Ada"), bo = new(town, 2, "Bo");
        GuildScreens adas = new(town, ada);
        ada.Guilds.CreateNewGuild("Night owls", "Hoo", "OWL", 1, 2, 3, 4, isOpenForEveryone: true);
        ada.Settle();
        bo.Guilds.JoinOpenGuild(ada.Guilds.GuildId, "");
        bo.Settle();
        adas.ShowInfo(ada.Guilds.GuildId);
        town.World.SceneSource = SceneDesign.Find;
        var members = (GuildViewModel)adas.Info.Controller.ViewModel!;
        members.Event("ShowActionMenu", Bo(), null);
        ada.Settle();
        PopupManager.Instance.GetFromCache<SocialActionPopup>()!.OnMuteClick();
        ada.Settle();
        Assert.True(Bo().IsMuted);

        GuildMemberViewModel Bo() => members.Members.Single(member => member.Id == bo.Id);
    }

    [Fact]
    public void A_leader_can_only_look_at_somebody_of_another_guild()
    {
        using var town = GuildClient.Found();
        town.World.Keep(PopupDesign.SharedCamera());
        GuildClient ada = new(town, 1, "Ada"), bo = new(town, 2, "Bo");
        foreach (var leader in (GuildClient[])[ada, bo])
        {
            leader.Guilds.CreateNewGuild("Night owls", "Hoo", "OWL", 1, 2, 3, 4, isOpenForEveryone: true);
            leader.Settle();
        }

        GuildScreens adas = new(town, ada);
        adas.ShowInfo(bo.Guilds.GuildId);
        town.World.SceneSource = SceneDesign.Find;
        var others = (GuildPublicViewModel)adas.Info.Controller.ViewModel!;
        others.Event("ShowActionMenu", others.Members.Single(), null);
        ada.Settle();
        var menu = PopupManager.Instance.GetFromCache<SocialActionPopup>()!.ButtonContainer.Owner;
        Assert.Equal("Profile", Assert.Single(menu.GetAllBelow<UiButton>()).Owner.Name);
    }

    [Fact]
    public void Whoever_is_thrown_out_writes_no_more_about_the_guild()
    {
        using var town = GuildClient.Found();
        town.World.Keep(PopupDesign.SharedCamera());
        GuildClient ada = new(town, 1, "Ada"), bo = new(town, 2, "Bo");
        ada.Guilds.CreateNewGuild("Night owls", "Hoo", "OWL", 1, 2, 3, 4, isOpenForEveryone: true);
        ada.Settle();
        bo.Guilds.JoinOpenGuild(ada.Guilds.GuildId, "");
        bo.Settle();
        town.World.SceneSource = SceneDesign.Find;
        GuildCreatePopup.Open(bo.Guilds, newGuild: false);
        bo.Settle();
        Assert.True(PopupManager.Instance.IsOpen<GuildCreatePopup>());

        ada.Play.Pipeline.ExecuteCommand(new KickGuildMemberCommand(ada.Model, new PlayerInbox(bo.Id, bo.Model.InboxId), null, permanent: false));
        ada.Settle();
        Assert.False(PopupManager.Instance.IsOpen<GuildCreatePopup>());
    }

    [Theory]
    [InlineData(true, 1, null)]
    [InlineData(false, 1, "You have asked. Somebody there will open.")]
    [InlineData(true, 30, "This guild is full.")]
    public void An_invitation_leads_in_or_says_why_not(bool isOpen, int members, string? answer)
    {
        using var town = GuildClient.Found();
        town.World.Keep(PopupDesign.SharedCamera());
        GuildClient ada = new(town, 1, "Ada"), bo = new(town, 2, "Bo");
        ada.Guilds.CreateNewGuild("Night owls", "Hoo", "OWL", 1, 2, 3, 4, isOpen);
        ada.Settle();
        var owls = ada.Guilds.GuildId;
        for (var i = 1; i < members; i++)
            town.Backend.GetModel<GuildModel>(owls).Members[new Guid(100 + i, 0, 0, new byte[8])] = GuildRank.Member;

        town.World.SceneSource = SceneDesign.Find;
        var links = new DeepLinkController(bo.Guilds, bo.Infos) { ShowGuildInvites = true };
        PopupManager.Instance.OpenHud<MapHUD>(null);
        bo.Settle();
        // Whom nobody knows can't invite.
        links.DeepLinkReceived($"ashmere://guild/invite/{owls}/{Guid.NewGuid()}");
        bo.Settle();
        Assert.False(PopupManager.Instance.IsOpen<GroupInvitePopup>());

        // He puts her whole message into the search.
        GuildScreens adas = new(town, ada), bos = new(town, bo);
        adas.Widget.Owner.GetBelow<SocialChatView>()!.OnSendInviteClick();
        bos.Open(SocialWidget.SocialMode.Search);
        bos.Widget.Owner.GetBelow<SocialSearchView>()!.NameInput.Text = town.World.Use<InputService>().Clipboard.Text;
        bo.Settle();
        var popup = PopupManager.Instance.GetFromCache<GroupInvitePopup>()!;
        var invitation = (GroupInviteViewModel)popup.Controller.ViewModel!;
        Assert.Equal(("Ada", "Night owls"), (invitation.InviterName, invitation.GuildName));

        invitation.Event("Join", null, null);
        for (var i = 0; i < 5; i++)
            bo.Settle();
        Assert.Equal(answer ?? "", invitation.Message);
        Assert.Equal(answer == null ? owls : Guid.Empty, bo.Guilds.GuildId);
        Assert.Equal(answer != null, PopupManager.Instance.IsOpen<GroupInvitePopup>());
        Assert.False(invitation.IsJoining);
        links.Uninit();
    }

    [Fact]
    public void Whoever_declines_company_finds_it_the_next_time()
    {
        using var town = GuildClient.Found();
        GuildClient ada = new(town, 1, "Ada"), bo = new(town, 2, "Bo");
        ada.Guilds.CreateNewGuild("Night owls", "Hoo", "OWL", 1, 2, 3, 4, isOpenForEveryone: true);
        ada.Settle();
        town.World.SceneSource = SceneDesign.Find;
        var news = new GuildAnnouncements(bo.Guilds, bo.Play.Pipeline, bo.Model);
        DeviceHelpers.EnableGuildSuggestion();
        bo.Model.Blackboard.SetCounter(BlackboardModel.CounterCombatsCompleted, 9);

        var arrival = Arrive();
        var proposal = (GuildJoinViewModel)PopupManager.Instance.GetFromCache<GuildJoinPopup>()!.Controller.ViewModel!;
        Assert.Equal(("Night owls", "1/30"), (proposal.GuildName, proposal.MemberCount));
        proposal.Event("ClosePopup", null, null);
        bo.Settle();
        Assert.True(arrival.Done);
        // Not again in the same evening.
        Assert.True(Arrive().Done);
        Assert.Equal(Guid.Empty, bo.Guilds.GuildId);

        GuildForcePopup.InvalidForThisSession = false;
        arrival = Arrive();
        Assert.Equal(ada.Guilds.GuildId, bo.Guilds.GuildId);
        PopupManager.Instance.GetFromCache<GuildForcePopup>()!.OnOkClicked();
        bo.Settle();
        Assert.True(arrival.Done);

        FrameRoutine Arrive()
        {
            var routine = town.World.Routines.Start(null, news.OfferGuild());
            for (var i = 0; i < 3; i++)
                bo.Settle();
            return routine;
        }
    }

    [Fact]
    public void The_chat_counts_what_was_said_while_one_read_further_up()
    {
        using var town = GuildClient.Found();
        GuildClient ada = new(town, 1, "Ada"), bo = new(town, 2, "Bo");
        GuildScreens adas = new(town, ada);
        ada.Guilds.CreateNewGuild("Night owls", "Hoo", "OWL", 1, 2, 3, 4, isOpenForEveryone: true);
        ada.Settle();
        bo.Guilds.JoinOpenGuild(ada.Guilds.GuildId, "");
        bo.Settle();
        Say("I'm new here", 20);
        var chat = adas.Widget.Owner.GetBelow<SocialChatView>()!;
        Assert.False(chat.Feed.Separator.Active);

        chat.Feed.Scroll.VerticalPosition = 1;
        foreach (var words in (string[])["1 new message", "2 new messages", "3 new messages"])
        {
            Say("News", 1);
            Assert.Equal((true, words), (chat.Feed.Separator.Active, chat.SeparatorLabel.Text));
        }

        // Whoever has read it finds no line there the next time.
        chat.Feed.ScrollToBottom();
        ada.Settle();
        adas.Widget.OnClose();
        adas.Widget.Owner.Active = false;
        adas.Widget.Owner.Active = true;
        ada.Settle();
        Assert.False(chat.Feed.Separator.Active);

        void Say(string text, int times)
        {
            for (var i = 0; i < times; i++)
            {
                town.Clock.NowMs += 1000;
                bo.Guilds.SendChatMessage(text);
                bo.Settle();
            }
        }
    }

    [Fact]
    public void All_that_was_refused_has_to_be_changed_before_a_guild_is_founded()
    {
        using var game = new GameRun();
        game.EnterMap(12);
        var guilds = GameRun.States.GlobalState!.GuildController!;
        var verdict = ModerationStatus.Fail;
        guilds.Pipeline.OnModerationResponse += answer => answer.Status = verdict;
        GuildCreatePopup.Open(guilds, newGuild: true);
        var popup = game.Popup<GuildCreatePopup>();
        game.Run(1);
        (popup.NameInput.Text, popup.TagInput.Text) = ("Darned fools", "DRN");
        var save = popup.Owner.GetAllBelow<UiButton>().First(button => button.Owner.GetBelow<UiText>()?.Text == "Start it");
        save.Click();
        game.Until(() => !save.AtWork);
        game.Until(() => save.AtWork);
        Assert.False(save.Interactable);
        popup.NameInput.Text = "Dear friends";
        game.Run(1);
        Assert.False(save.Interactable);
        popup.TagInput.Text = "DEAR";
        game.Run(1);
        Assert.True(save.Interactable);

        verdict = ModerationStatus.Pass;
        save.Click();
        game.Until(() => !PopupManager.Instance.IsOpen(popup));
        Assert.Equal("Dear friends", guilds.GuildName);
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void A_thousand_lines_scroll_like_twenty()
    {
        using var town = GuildClient.Found();
        GuildClient ada = new(town, 1, "Ada");
        GuildScreens screens = new(town, ada);
        ada.Guilds.CreateNewGuild("Night owls", "Hoo", "OWL", 1, 2, 3, 4, isOpenForEveryone: true);
        ada.Settle();
        string[] sorts =
        [
            "Soup?", string.Join(' ', Enumerable.Repeat("All the way to the mill and back again.", 8)), new string('w', 80),
            "https://ashmere.example/map <size=900><b>", "Привет, 你好, 안녕하세요, こんにちは, ¿qué tal?"
        ];
        var feed = screens.Widget.Owner.GetBelow<ChatFeed>()!;
        var content = feed.Scroll.Content!;
        double[] best = [double.MaxValue, double.MaxValue];
        // In turns, and the best of many, so that a busy machine changes nothing but how many it takes.
        for (var turn = 0; turn < 8 || (turn < 100 && best[1] > 3 * best[0]); turn++)
        {
            feed.Clear();
            var lines = turn % 2 == 0 ? 20 : 1000;
            for (var i = 0; i < lines; i++)
                feed.Add(new ChatLine(new(
                    new ChatSharedMessage { Message = sorts[i % sorts.Length], Time = i }, ada.Id, Guid.Empty, i,
                    FeedItemBehaviour.FeedItemType.ChatMessageTheirs)));
            for (var i = 0; i < 40; i++)
                town.World.Frame(1 / 30f);
            Assert.Equal(turn % 2 != 0, content.Height > 50_000);
            for (var i = 0; i < 100; i++)
            {
                content.AnchoredPosition -= new Vector2(0, i < 50 ? 12 : -12);
                var start = Stopwatch.GetTimestamp();
                town.World.Frame(1 / 30f);
                best[turn % 2] = Math.Min(best[turn % 2], Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            }
        }

        Assert.True(best[1] <= 3 * best[0], $"A thousand lines take {best[1] / best[0]:0.00} times as long.");
    }
}
