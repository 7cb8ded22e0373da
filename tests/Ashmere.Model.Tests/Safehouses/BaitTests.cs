namespace Ashmere.Model.Tests;

using Ashmere.Model.Content;

public sealed class BaitTests
{
    private readonly TestRegion _region = new();

    [Fact]
    public void Each_kind_of_bait_has_its_own_time()
    {
        var game = _region.Join(1);
        foreach (var id in new[] { "BaitEasy", "BaitHard" })
            game.Give(id, 20);
        var start = game.Time;
        Build("BaitHard", 0);
        for (var i = 0; i < 9; i++)
            Build("BaitEasy", i);
        // Of those that are over, the latest eight stay.
        Build("BaitEasy", 2 * TestMissions.HourMs + 9);
        Assert.Equal(["1", "3", "4"], Ids());
        Build("BaitEasy", 3 * TestMissions.HourMs + 1);
        Assert.Equal(["1", "4", "5"], Ids());

        IEnumerable<string?> Ids() => _region.Model.Baits.Select(bait => bait.Id).Take(3);
        void Build(string id, long time)
        {
            game.Time = start + time;
            _region.Run(game, new BuildBaitToRegionCommand(game.Player, _region.Id, 1, 60, 25, id, false));
        }
    }

    [Fact]
    public void A_full_bait_is_open_to_those_who_played_it()
    {
        var (ada, bo) = (_region.Join(1), _region.Join(2));
        ada.Ged.Get<Configuration>("Bait.MaxPlayerAmount").IntValue = 1;
        _region.Model.Baits.Add(new BaitModel(25, 60, default, "BaitEasy", "1", ada.Time, DifficultyLevel.Easy));
        Ask(bo, true);
        Ask(ada, true);
        Play(ada, 600);
        Assert.Equal("Mission", Assert.Single(ada.Player.AwardedRewards).ID);
        Assert.Equal(2, ada.Player.AwardedRewards[0].Level);
        Assert.Throws<InvalidOperationException>(() => Play(ada, 0)); // One answer allows one try.
        Ask(bo, false);
        Ask(ada, true);

        // The worse second try changes nothing on the board.
        Play(ada, 200);
        Assert.Equal((600, 200), ((int)ada.Player.BaitInfoList[0].BestScore, (int)ada.Player.BaitInfoList[0].Score));
        var entry = Assert.Single(_region.Model.Baits[0].LeaderboardEntryList);
        Assert.Equal((600, 6, 1), (entry.Score, entry.Wave, _region.Model.Baits[0].PlayerCount));

        void Ask(TestGame game, bool isAllowed)
        {
            _region.Run(game, new AskPermissionToStartBaitCommand(game.Player, "1", _region.Id));
            Assert.Equal(isAllowed, game.Player.IsAllowedToStartBait(_region.Id, "1"));
        }

        void Play(TestGame game, int score)
        {
            game.Player.Heroes.Clear();
            _region.Run(game, TestMissions.StartBait(game, _region.Id, _region.Model.Baits[0]));
            _region.Run(game, new TestMissions.FightCommand(game.Player) { Score = score });
            _region.Run(game, TestMissions.End(game));
        }
    }

    [Fact]
    public void The_best_fifty_stay_on_the_board()
    {
        var bait = new BaitModel();
        for (var i = 0; i < 60; i++)
            bait.SetLeaderboardStats(new Guid(i, 0, 0, new byte[8]), i * 7 % 60, 1);
        Assert.Equal(Enumerable.Range(10, 50).Reverse(), bait.LeaderboardEntryList.Select(entry => entry.Score));
        bait.SetLeaderboardStats(bait.LeaderboardEntryList[^1].PlayerId, 99, 1);
        Assert.Equal(99, bait.LeaderboardEntryList[0].Score);
    }

    [Theory]
    [InlineData(0, 1, 2, false)]
    [InlineData(499, 1, 2, false)]
    [InlineData(500, 2, 3, false)]
    [InlineData(5000, 3, 3, true)]
    public void A_score_reaches_a_reward(int score, int current, int next, bool isLast)
    {
        var ged = TestData.Create();
        BaitByScore? found = null;
        BaitHelpers.FindBaitByScore(ged, score, "Easy", result => found = result, Assert.Fail);
        Assert.Equal((current, next, isLast), (found!.CurrentRewardLevel, found.NextRewardLevel, found.IsMaxLevel));
        Assert.True(BaitHelpers.TryToGetCurrentBait(ged, score, "Easy", out var bait));
        Assert.Same(found.CurrentBait, bait);
        Assert.Equal(0.25f, BaitHelpers.GetNextLevelUnit(ged, ged.Get<Bait>("Reward2"), 200));
    }
}
