namespace Ashmere.Model.Tests.Support;

using Ashmere.Model.Content;
using Ashmere.Model.SupportCommands;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.Serializers;
using Vexo.Sdk;

/// <summary>Every command arrives as support's tool sends it: by its full name, filled from JSON.</summary>
public sealed class SupportCommandTests
{
    private static readonly Guid s_action = new("5a1e0000-0000-0000-0000-000000000007");
    private static readonly Guid s_guild = new("abc00000-0000-0000-0000-000000000001");

    private readonly TestGame _game = TestGame.Start(ged =>
    {
        ged.StorylineMission = [.. Enumerable.Range(0, 3).Select(uid => new StorylineMission { Id = $"{uid}", Uid = uid })];
        ged.TournamentConfig = [new() { Id = "1", StartTime = 100 * TestData.DayMs }];
        ged.TournamentDivisionConfig = [new() { Id = "1_1" }];
        ged.TournamentDivisionRoundConfig = [new() { Id = "1_1_1", PlayDuration = TestData.DayMs, GroupCount = 1, Hooks = [] }];
        ged.Gacha!.Add(new() { Id = "Story", Name = "StoryGacha", Level = 10, Tags = "card", Amount = 2, Different = 1, WeightCommon = 1, CardWeightCommon = 1 });
    });

    private PlayerModel Player => _game.Player;

    [Theory]
    [InlineData("GiveItemSupportCommand", """{"ItemId":"Ammo","Amount":100}""", "Ammo", 120, null)]
    [InlineData("GiveItemSupportCommand", """{"ItemId":"Ammo","Amount":2147483647}""", "Ammo", int.MaxValue, null)]
    [InlineData("GiveItemSupportCommand", """{"ItemId":"None","Amount":1}""", "Ammo", 20, "Unable to give item Id=None Amount=1 ex=")]
    [InlineData("GiveItemsSupportCommand", """{"Items":{"None":1,"Ammo":5}}""", "Ammo", 25, "Unable to give item Id=None Amount=1 ex=")]
    [InlineData("ClaimableItemSupportCommand", """{"ItemId":"Ammo","Amount":-5}""", "Ammo", 15, null)]
    [InlineData("ClaimableItemSupportCommand", """{"ItemId":"Ammo","Amount":-2147483648}""", "Ammo", 0, null)]
    [InlineData("ClaimableItemSupportCommand", """{"ItemId":"FreeRoamFuel","Amount":-5}""", "Ammo", 20, null)]
    [InlineData("ClaimableItemSupportCommand", """{"ItemId":"None","Amount":5}""", "Ammo", 20, "about item Id=None Amount=5. Item not existing.")]
    [InlineData("ClaimableItemsSupportCommand", """{"Items":{"None":-1,"Ammo":-30}}""", "Ammo", 0, null)]
    [InlineData("DeleteItemSupportCommand", """{"ItemId":"SoftCurrency"}""", "SoftCurrency", 0, null)]
    [InlineData("DeleteItemSupportCommand", """{"ItemId":"Weapon3"}""", "Weapon3", 0, null)]
    [InlineData("DeleteItemSupportCommand", """{"ItemId":"None"}""", "Ammo", 20, null)]
    public void Items_change_at_once(string command, string json, string item, int amount, string? error)
    {
        Send(command, json);

        Assert.Equal(amount, _game.Count(item));
        Assert.Empty(Player.GiveItemSupportMessages);
        AssertLogged(error);
    }

    [Fact]
    public void Claims_are_given_once_and_none_blocks_another()
    {
        Send("ClaimableItemsSupportCommand", """{"Items":{"Ammo":5,"Later":1,"SoftCurrency":7}}""");

        for (var left = 3; left > 0; left--)
            _game.Run(new ClaimGivenItemCommand(Player, s_action));
        Assert.Equal((25, 207), (_game.Count("Ammo"), _game.Count("SoftCurrency")));
        Assert.Empty(Player.GiveItemSupportMessages);
        AssertLogged("using ClaimGivenItemCommand, ItemId=Later Amount=1 ex=");
        Assert.ThrowsAny<Exception>(() => _game.Run(new ClaimGivenItemCommand(Player, Guid.Empty)));
    }

    [Fact]
    public void Subscriptions_lose_days_but_never_more_than_they_have()
    {
        _game.Give("TolvarsBike", 5);
        var subscription = Player.ProductSubscriptions.Single();

        Send("ClaimableItemSupportCommand", """{"ItemId":"TolvarsBike","Amount":-2}""");
        Assert.Equal(_game.Time + 3 * TestData.DayMs, subscription.ExpirationDate);
        Send("ClaimableItemSupportCommand", """{"ItemId":"TolvarsBike","Amount":-2147483648}""");
        Assert.Equal(_game.Time, subscription.ExpirationDate);
        _game.Give("TolvarsBike", 1);
        Send("DeleteItemSupportCommand", """{"ItemId":"TolvarsBike"}""");
        Assert.Equal(_game.Time, subscription.ExpirationDate);
    }

    [Theory]
    [InlineData(" ", "Hi", "", "Title is empty!")]
    [InlineData("Hi", "", "", "Message is empty!")]
    [InlineData("Hi", "Hi", "Ammo, 5, None, 1", "Item None does not exist!")]
    [InlineData("Hi", "Hi", "Ammo, 2147483648", "Item Ammo amount 2147483648 could not be converted!")]
    [InlineData("Hi", "Hi", "Ammo, 2147483647, Ammo, 1", "Item Ammo amount 2147483648 overflow!")]
    public void A_campaign_with_a_mistake_isnt_sent(string title, string message, string items, string error)
    {
        Send("SupportCampaignAddCommand", $$"""{"Title":"{{title}}","Message":"{{message}}","Items":"{{items}}"}""");

        Assert.Empty(Player.SupportCampaigns);
        AssertLogged(error);
    }

    [Fact]
    public void A_campaign_gives_what_it_can_and_goes()
    {
        Send("SupportCampaignAddCommand", """{"Title":" Sorry ","Message":"Hi","Items":"Ammo,100, Ammo , 50, Event,0, MedPack,1"}""");
        var campaign = Player.SupportCampaigns.Single();
        Assert.Equal(("Sorry", s_action), (campaign.Title, campaign.Id));
        Assert.Equal([new("Ammo", 150), new("MedPack", 1)], campaign.Items);
        _game.Run(_ => Player.SupportCampaigns[0].Items["Later"] = 2);

        _game.Run(new SupportCampaignViewCommand(Player, s_action));
        _game.Run(new SupportCampaignViewCommand(Player, s_action));
        Assert.Equal(170, _game.Count("Ammo"));
        Assert.Empty(Player.SupportCampaigns);
        AssertLogged("Item Later (x2) doesn't exist!");
    }

    [Theory]
    [InlineData(25, 25)]
    [InlineData(0, 0)]
    [InlineData(65536, 1)]
    [InlineData(65535, 1)] // Unknown to the game.
    [InlineData(-1, 1)]
    public void Only_levels_of_the_game_are_set(int level, int expected)
    {
        Send("ChangePlayerLevelSupportCommand", $$"""{"Level":{{level}}}""");
        Assert.Equal(expected, Player.Level);
    }

    [Fact]
    public void A_counter_is_added_but_never_overwritten()
    {
        Send("SetBlackboardValueSupportCommand", """{"CounterKey":"New","CounterValue":3}""");
        Send("SetBlackboardValueSupportCommand", """{"CounterKey":"New","CounterValue":4}""");
        Assert.Equal(3, Player.Blackboard.GetCounter("New", 0));
    }

    [Theory]
    [InlineData(3, 1, 1)]
    [InlineData(3, 2, 1)]
    [InlineData(2, 1, 0)]
    [InlineData(-2147483648, 2147483647, 0)]
    public void A_mission_is_finished_and_rewarded_once(int chapter, int mission, int rewards)
    {
        for (var i = 0; i < 2; i++)
            Send("StorylineProgressSupportCommand", $$"""{"ChapterIndex":{{chapter}},"MissionIndex":{{mission}}}""");
        Assert.Equal(rewards, Player.AwardedRewards.Count);
        Assert.Equal(rewards == 1, Player.StorylineProgress!.IsMissionFinished(mission - 1));
    }

    [Fact]
    public void The_public_card_follows_a_lost_name_and_inbox()
    {
        _game.Run(_ => Player.InboxId = Player.Info!.InboxId = s_guild);

        Send("ForcePlayerNameChangeSupportCommand");
        Send("DeleteInboxSupportCommand");
        Send("DisconnectDeviceTokenSupportCommand");

        Assert.Equal(("Player a3f", ProfanityStatus.Profane), (Player.Info!.PlayerName, Player.Info.NameProfanityStatus));
        Assert.Equal((Guid.Empty, Guid.Empty), (Player.InboxId, Player.Info.InboxId));
        AssertLogged($"Deleting player inbox {s_guild}");
    }

    [Fact]
    public void Guild_commands_reach_the_players_guild_only()
    {
        Send("ForceLeaveGuildSupportCommand");
        Send("BlacklistGuildSupportCommand");
        Assert.Equal(Guid.Empty, Player.ForceLeaveGuildId);
        Assert.DoesNotContain(_game.Platform.Calls, call => call.Contains("BlacklistGuildSharedCommand"));

        _game.Run(_ =>
        {
            Player.GuildId = s_guild;
            Player.BannedFromGuilds.Add(s_guild);
        });
        Send("ForceLeaveGuildSupportCommand");
        Assert.Equal(s_guild, Player.ForceLeaveGuildId);
        Send("CancelForceLeaveGuildSupportCommand");
        Assert.Equal(Guid.Empty, Player.ForceLeaveGuildId);

        foreach (var command in (string[])["BlacklistGuild", "WhitelistGuild", "ForceGuildInfoChange"])
        {
            Send(command + "SupportCommand");
            Assert.Contains(_game.Platform.Calls, call => call.Contains($"{s_guild}") && call.Contains(command + "SharedCommand"));
        }

        Send("UnbanPlayerFromGuildSupportCommand", """{"GuildId":"x"}""");
        AssertLogged("Unable unban player from Guild Id=x error=");
        Send("UnbanPlayerFromGuildSupportCommand", $$"""{"GuildId":"{{s_guild}}"}""");
        Assert.Empty(Player.BannedFromGuilds);

        Send("GuildIdRestorationRequestSupportCommand", $$"""{"GuildId":"{{s_guild}}"}""");
        Send("GuildIdRestorationRequestSupportCommand", """{"GuildId":"x"}""");
        Send("GuildIdRestorationRequestSupportCommand", $$"""{"GuildId":"{{Guid.Empty}}"}""");
        Assert.Equal(s_guild, Player.GuildIdToRestore);
        AssertLogged("Failed to parse guild id x");
        AssertLogged("Guild id to restore is empty");
        Send("GuildIdRestorationCancelSupportCommand");
        Assert.Equal(Guid.Empty, Player.GuildIdToRestore);
    }

    [Fact]
    public void A_guild_loses_only_the_texts_that_were_named()
    {
        var guild = new GuildModel { Name = "Rude", Tag = "RUD", Description = "Fine" };
        var context = new SharedCommandContext(TestGame.PublicId, s_guild, guild, 0, new JsonSerializer())
        {
            VexoContext = _game.Platform.Context,
        };

        new ForceGuildInfoChangeSharedCommand { ResetTag = true }.Execute(context);
        Assert.Equal(("Rude", "abc", "Fine"), (guild.Name, guild.Tag, guild.Description));
        new ForceGuildInfoChangeSharedCommand { ResetName = true, ResetDescription = true }.Execute(context);
        Assert.Equal(("Group abc", "abc", ""), (guild.Name, guild.Tag, guild.Description));
        Assert.Equal(ProfanityStatus.Profane, guild.NameProfanityStatus);

        new BlacklistGuildSharedCommand().Execute(context);
        Assert.True(guild.IsBlacklisted);
        new WhitelistGuildSharedCommand().Execute(context);
        Assert.False(guild.IsBlacklisted);
    }

    [Fact]
    public void A_player_is_put_into_a_division_while_a_round_is_played()
    {
        Send("SetTournamentScoreAndDivisionSupportCommand", """{"TournamentId":1,"Division":1,"HighScore":-1}""");
        Assert.Equal(new TournamentProgressPath(0, -1, -1), Player.Tournament.Data[0].Progress!.Path);

        Player.Tournament.Data[0].Progress = null;
        _game.Time += TestData.DayMs;
        Send("SetTournamentScoreAndDivisionSupportCommand", """{"TournamentId":1,"Division":1,"HighScore":5}""");
        Assert.Null(Player.Tournament.Data[0].Progress);
        AssertLogged("No Tournament Division Round Ongoing 1_1, RoundState:Over");
    }

    [Fact]
    public void An_unknown_tournament_changes_nothing()
    {
        Send("SetTournamentScoreAndDivisionSupportCommand", """{"TournamentId":-2147483648,"Division":9,"HighScore":5}""");
        Assert.Empty(Player.Tournament.Data);
        AssertLogged("Invalid Tournament Division -2147483648_9");
    }

    private void Send(string command, string json = "{}")
    {
        _game.Platform.Answers["InboxService.GetPayload"] = VexoMessageBuilder.Package(1000)
            .Write((byte)2).Write(s_action).Write("Ashmere.Model.SupportCommands." + command).Write(json).BuildCopy();
        _game.Run(new ExecuteInboxCommand());
    }

    private void AssertLogged(string? text)
    {
        if (text != null)
            Assert.Contains(_game.Platform.Calls, call => call.Contains(text));
        else
            Assert.DoesNotContain(_game.Platform.Calls, call => call.StartsWith("LoggingService.Error"));
    }
}
