namespace Ashmere.Tests;

using Ashmere.Model.Map;
using Ashmere.Tests.Guild;
using Korvane.Sdk.Client.Tests.Backend.Fixtures;

public sealed class BaitSheetTests : IDisposable
{
    private const int Shown = 20, Places = 20;

    private readonly BackendTown _town = GuildClient.Found();
    private readonly GuildClient _ada;

    public BaitSheetTests() => _ada = new GuildClient(_town, 1, "Ada");

    public void Dispose() => _town.Dispose();

    [Fact]
    public void Ranks_go_by_score_and_count_on_beyond_the_list()
    {
        var bo = new GuildClient(_town, 2, "Bo");
        var bait = Hang(bo.Id);
        for (var i = 1; i <= 22; i++)
            bait.SetLeaderboardStats(new Guid(100 + i, 0, 0, new byte[8]), 1000 * i, 1);
        bait.SetLeaderboardStats(_ada.Id, 500, 1);
        var sheet = Open(bait, tries: 1, score: 500);
        Assert.Equal(Shown, sheet.BaitPlayers.Count);
        Assert.Equal(("#1", 22_000), (sheet.BaitPlayers[0].Rank, sheet.BaitPlayers[0].Score));
        Assert.Equal(("#23", "Ada", true), (sheet.YourPositionBaitPlayer[0].Rank, sheet.YourPositionBaitPlayer[0].Name, sheet.NotInTopList));
        // Whoever hung it up and never came is known all the same.
        Assert.Equal(("#24", "Bo", 0), (sheet.FounderBaitPlayer[0].Rank, sheet.FounderBaitPlayer[0].Name, sheet.FounderBaitPlayer[0].Score));
    }

    [Theory]
    [InlineData(0, false, 0, "BaitPopup.Fight", true)]
    [InlineData(4, true, 3, "BaitPopup.Fight", true)]
    [InlineData(5, true, 3, "BaitPopup.NoMoreTries", false)]
    [InlineData(0, false, Places, "BaitPopup.BaitFull", false)]
    [InlineData(4, true, Places, "BaitPopup.Fight", true)]
    public void A_try_needs_a_place(int tries, bool played, int guests, string button, bool canFight)
    {
        var bait = Hang(Guid.NewGuid());
        if (played)
            bait.SetLeaderboardStats(_ada.Id, 700, 1);
        bait.PlayerCount = guests;
        var sheet = Open(bait, tries, score: 700);
        Assert.Equal((Korvane.Sdk.UX.Globalization.Localization.Instance.GetText(button), canFight), (sheet.FightButtonText, sheet.ActiveFightButton));
        Assert.Equal(canFight, sheet.ShowCombatInfo);
    }

    [Theory]
    [InlineData(0, 1, 0)]
    [InlineData(700, 1, 0.5f)]
    [InlineData(1100, 2, 0)]
    [InlineData(9_000_000, 35, 1)]
    public void The_bar_leads_to_the_next_reward(int score, int level, float share)
    {
        var sheet = Open(Hang(_ada.Id), 1, score);
        Assert.Equal((level, share), (sheet.RewardLevel, sheet.NextLevelUnit));
    }

    private BaitModel Hang(Guid owner) => new(0, 0, owner, "BaitEasy", "1", _ada.Play.Pipeline.Time, DifficultyLevel.Easy);

    private BaitViewModel Open(BaitModel bait, int tries, int score)
    {
        var player = _ada.Model;
        player.CurrentCompanionId = "HeroSereth";
        if (tries > 0)
        {
            var info = player.GetBaitInfoById(bait.Id!, bait.DifficultyLevel, default, addIfNotFound: true)!;
            (info.Tries, info.BestScore) = (tries, score);
        }

        var point = new MissionPoint { Id = bait.Id!, RegionId = "1", BaitItemId = bait.ItemId, Type = MissionType.Bait };
        point.Update(_ada.Play.Pipeline.Time, Ged.Instance, player, 1);
        var sheet = new BaitViewModel(new BaitPopup(), bait, point, default, new PlayerController(player), null, _ada.Guilds, _ada.Infos, null, null, _ada.Play.Pipeline);
        _ada.Settle();
        return sheet;
    }
}
