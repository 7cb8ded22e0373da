namespace Ashmere.Tests;

using Ashmere.Map;

public sealed class GrownPlayerTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("ashmere").FullName;

    public void Dispose()
    {
        DeviceClock.Source = TimeProvider.System;
        GameRun.Delete(_folder);
    }

    [Fact]
    public void A_grown_player_is_one_who_could_have_played_so_far()
    {
        using (var game = new GameRun(_folder))
            game.EnterMap(12);
        using var later = new GameRun(_folder);
        later.EnterMap();
        var player = GameRun.States.GlobalState!.Player!;
        Assert.Equal(12, player.Level);
        Assert.False(player.HasPendingLevelUps(Ged.Instance));
        Assert.InRange(PlayerModelHelpers.GetPowerLevel(player, Ged.Instance), 8, 20);
        Assert.True(player.GetItemAmount(CurrencyHelpers.SoftCurrency) > 0);
        Assert.Empty(later.Problems);
    }

    [Fact]
    public void Whoever_holds_weak_cards_or_waits_for_his_best_hero_is_told_so_before_he_upgrades_any()
    {
        using var game = new GameRun(_folder);
        game.EnterMap(12);
        var player = GameRun.States.GlobalState!.Player!;
        var now = GameRun.States.GlobalState.Pipeline!.Time;
        // One to which anybody may come along.
        var mission = Ged.Instance.StorylineLookup.GetMissionByUid(5)!;
        player.CurrentCompanionId = player.GetBestCardId(Ged.Instance, out _, ItemType.Hero);
        player.CurrentWeaponId = FindWeakest(ItemType.Weapon);
        Assert.Null(Advise(1));
        Assert.Equal("Take your stronger weapon", Advise(2));
        Assert.Equal("Upgrade your cards first", Advise(20));
        player.CurrentWeaponId = player.GetBestCardId(Ged.Instance, out _, ItemType.Weapon);
        Assert.Equal("Upgrade your cards first", Advise(2));

        var best = player.CurrentCompanionId!;
        player.CurrentCompanionId = FindWeakest(ItemType.Hero);
        Assert.Equal("Take your stronger cards", Advise(2));
        player.Heroes.Add(new HeroModel { Id = best, FatiguedUntilUtcUnixMs = now + 1000 });
        Assert.Equal($"{Korvane.Sdk.UX.Globalization.Localization.Instance.GetText(best + ".Name")} rests. Wait, or use soup", Advise(2));
        Assert.Equal("Upgrade your cards first", Advise(20));

        string? Advise(int difficulty) => StorylineLocalization.GetHardMissionText(player, mission, difficulty, now);

        string FindWeakest(ItemType type) => player.FilterItemsWith(Ged.Instance, type).MinBy(card => PlayerModelHelpers.GetPowerLevel(card, Ged.Instance))!.Id;
    }

    [Fact]
    public void Near_the_player_wait_easy_fights_and_hard_ones()
    {
        using var game = new GameRun(_folder);
        // They change with the hour.
        var clock = new ScriptClock(game.World.Clock);
        clock.Set(new DateTimeOffset(2027, 6, 21, 12, 0, 0, TimeSpan.Zero));
        DeviceClock.Source = clock;
        game.EnterMap(12);
        var markers = game.World.Find<MapMarkerManager>()!;
        game.Until(() => markers.NearbyMarkers.Count > 30);
        int[] differences =
        [
            .. markers.NearbyMarkers.OfType<MapMarkerEncounter>().Where(marker => marker.MissionSubtype != null)
                .Select(marker => marker.DifficultyLevel - marker.PlayerPower!.Value)
        ];
        Assert.InRange(differences.Count(difference => difference < 0), differences.Length / 5, differences.Length * 3 / 5);
        Assert.Contains(0, differences);
        Assert.InRange(differences.Count(difference => difference > 0), differences.Length / 5, differences.Length * 3 / 5);
        // Epic encounters are two levels above the others.
        Assert.InRange(differences.Max(), 2, 5);
        // Also raiders, though the player has no team yet.
        Assert.Contains(markers.NearbyMarkers.OfType<MapMarkerHumanEnemies>(), raiders => raiders.DifficultyLevel <= raiders.PlayerPower);
        Assert.Empty(game.Problems);
    }
}
