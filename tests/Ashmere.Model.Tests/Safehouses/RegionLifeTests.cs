namespace Ashmere.Model.Tests;

using Ashmere.Model.Content;

/// <summary>Fifty players live a week in one region. Whatever they had, got, gave and lost adds up.</summary>
public sealed class RegionLifeTests
{
    private const int Given = 10;

    private readonly Random _random = new(7);
    private readonly TestRegion _region = new();
    private readonly List<TestGame> _games = [];
    private readonly Dictionary<TestGame, int> _rewards = [];
    private int _savedRescuees;
    private int _claimedThanks;
    private int _sentThanks;

    [Fact]
    public void Every_token_bait_survivor_and_reward_is_accounted_for()
    {
        _region.Executing = command =>
            _sentThanks += (command as ReceiveInboxRewardSharedCommand)?.Reward.Amount ?? 0;
        for (var number = 1; number <= 50; number++)
        {
            var game = _region.Join(number);
            foreach (var id in new[] { "SafehouseGunToken", "BaitEasy" })
                game.Give(id, Given);
            game.Give("Ammo", 1000);
            _games.Add(game);
            _rewards.Add(game, 0);
        }

        var start = _games[0].Time;
        for (var time = start; time < start + 7 * TestData.DayMs; time += _random.Next(240000))
        {
            var game = PickOne(_games);
            game.Time = time;
            try
            {
                Act(game);
            }
            catch (InvalidOperationException)
            {
                // Tired, out of something, or not allowed.
            }
        }

        var region = _region.Model;
        Assert.Equal(50 * Given, Sum(game => game.Count("SafehouseGunToken")) + region.RollingSafehouseId);
        Assert.Equal(50 * Given, Sum(game => game.Count("BaitEasy")) + region.RollingBaitId);
        Assert.Equal(_savedRescuees, Sum(game => game.Count("Rescuee")) + region.Safehouses.Sum(house => house.RescueeCount));
        Assert.Equal(
            region.Safehouses.Sum(house => house.RescueeCount),
            region.Safehouses.Sum(house => house.Contributors.Sum(contributor => contributor.GetTotalContributions())));
        Assert.Equal(_sentThanks, _claimedThanks + Sum(game => _region.GetInbox(game).SafehouseRewards.Sum(reward => reward.Amount)));
        Assert.All(_games, game => Assert.Equal(_rewards[game], game.Player.AwardedRewards.Count));
        Assert.Equal(TestRegion.GetState(region), _region.Replay());

        // A week in which much happened.
        Assert.True(region.Safehouses.Count > 5 && region.Safehouses.Exists(house => house.Level > 3), "few safehouses");
        Assert.True(region.RollingBaitId > 50 && region.Baits.Exists(bait => bait.PlayerCount > 1), "few baits");
        Assert.True(_savedRescuees > 500 && _claimedThanks > 500, $"{_savedRescuees} saved, {_claimedThanks} claimed");
    }

    private void Act(TestGame game)
    {
        var player = game.Player;
        switch (_random.Next(12))
        {
            case < 4:
                Fight(game, TestMissions.Start(game, PickOne([MissionType.Encounter, MissionType.HumanRaiders]), $"p{_random.Next(30)}"));
                break;
            case 4:
                _region.Run(game, TestMissions.Start(game, MissionType.Stash, $"s{_random.Next(9)}"));
                _rewards[game]++;
                break;
            case 5:
                _region.Run(game, new BuildSafehouseToRegionCommand(
                    player, _region.Id, 60 + _random.NextDouble() / 100, 24 + _random.NextDouble() / 50, "SafehouseGunToken", false));
                break;
            case 6:
                _region.Run(game, new BuildBaitToRegionCommand(player, _region.Id, 0, 60, 24, "BaitEasy", false));
                break;
            case 7 when _region.Model.Baits.Count > 0:
                var bait = _region.Model.Baits[^1];
                _region.Run(game, new AskPermissionToStartBaitCommand(player, bait.Id!, _region.Id));
                Fight(game, TestMissions.StartBait(game, _region.Id, bait));
                break;
            case 8 or 9 when _region.Model.Safehouses.Count > 0:
                var rescuees = game.Count("Rescuee");
                var safehouse = _region.Model.Safehouses[_random.Next(Math.Min(4, _region.Model.Safehouses.Count))];
                _region.Run(game, new LeaveRescueesCommand(player, _region.Id, safehouse, GetContributors(safehouse)));
                if (game.Count("Rescuee") < rescuees)
                    _rewards[game]++;
                break;
            case 10 when _region.Model.Safehouses.Count > 0:
                safehouse = PickOne(_region.Model.Safehouses);
                _region.Run(game, new UpgradeSafehouseWithHCCommand(
                    player, _region.Id, safehouse, GetContributors(safehouse), safehouse.Level + 1));
                break;
            case 11 when _region.GetInbox(game).SafehouseRewards is [var thanks, ..]:
                var coins = game.Count("SoftCurrency");
                foreach (var thief in new[] { PickOne(_games), game, game })
                    _region.Run(thief, new ConsumeInboxSafehouseRewardCommand(thief.Player, player.InboxId, thanks.Id!));
                Assert.Equal(thanks.Amount, game.Count("SoftCurrency") - coins);
                _claimedThanks += thanks.Amount;
                break;
        }
    }

    private void Fight(TestGame game, StartMissionCommand start)
    {
        var player = game.Player;
        _region.Run(game, start);
        _region.Run(game, new TestMissions.FightCommand(player) { SavedRescuees = _random.Next(3), Score = _random.Next(1000) });
        var isVictory = _random.Next(4) > 0;
        _region.Run(game, TestMissions.End(game, isVictory));
        if (player.LastCombatResults!.Victorious)
            _rewards[game]++;

        // The line is bad, so some things are said twice.
        var rescuees = game.Count("Rescuee");
        _region.Run(game, new AddRescueesCommand(player.Combat!, player));
        _region.Run(game, new AddRescueesCommand(player.Combat!, player));
        Assert.InRange(game.Count("Rescuee") - rescuees, 0, player.LastCombatResults.Rescuees!.Length);
        _savedRescuees += game.Count("Rescuee") - rescuees;
    }

    private List<PlayerInbox> GetContributors(SafehouseModel safehouse)
    {
        var ids = safehouse.GetCurrentContributorIds();
        List<PlayerInbox> contributors =
        [
            .. from game in _games
               let id = _region.GetInbox(game).OwnerId
               where ids.Contains(id)
               select new PlayerInbox(id, game.Player.InboxId),
        ];
        return [.. contributors, .. contributors];
    }

    private long Sum(Func<TestGame, int> count) => _games.Sum(count);

    private T PickOne<T>(List<T> list) => list[_random.Next(list.Count)];
}
