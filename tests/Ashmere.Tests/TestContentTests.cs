namespace Ashmere.Tests;

using Ashmere.Test;
using Ashmere.Test.Combat;
using Ashmere.Test.Extensions;

/// <summary>What test scripts are given to work with.</summary>
public sealed class TestContentTests
{
    [Fact]
    public void Everything_that_scripts_name_is_in_the_game()
    {
        var world = new World();
        world.Use<Folders>().Packaged = GameRun.Shipped;
        var state = MockState.Build();
        var ids = typeof(ItemId).GetFields().Select(field => (string)field.GetRawConstantValue()!).Where(id => id != ItemId.None);
        Assert.DoesNotContain(ids, id => state.Ged.Find<Item>(id) == null);
        TestCombat[] fights = [TestCombat.RandomMapEncounter, TestCombat.SimpleEncounters, TestCombat.HardEncounters, TestCombat.HardInfestedSites, TestCombat.RescueMissions];
        Assert.DoesNotContain(fights.SelectMany(fight => fight.FlavorIds ?? []), id => state.Ged.Find<MissionFlavor>(id) == null);
        Assert.InRange(state.PlayerModel.GetUnlockedItemCount(), 1, state.PlayerModel.GetCollectibles().Count);
    }

    [Fact]
    public void A_player_takes_what_he_owns_and_is_given_nothing()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        using (var game = new GameRun(folder))
        {
            game.EnterMap(8);
            var session = GrownPlayer.Session!;
            TestItemHelper.Init(session.Pipeline, session.Player!);
            var owned = TestItemHelper.FilterItems(session.Player!, ItemType.Weapon)[^1].Id!;
            TestItemHelper.Instance.EquipItems(new TestWeapon(owned), TestThrowable.None, TestHero.None);
            Assert.Equal(owned, session.Player!.CurrentWeaponId);
            TestItemHelper.Instance.GiveItems(new TestWeapon(owned), TestThrowable.None, TestHero.None);
            TestCombatLoader.Init(session.Pipeline, session.Player, TestItemHelper.Instance);
            Assert.Equal(
                "Unable to start. Debug commands not available.",
                Assert.Throws<InvalidOperationException>(() => TestCombatLoader.Instance!.Start(TestCombat.SimpleEncounters)).Message);
            Assert.Equal(MissionType.Bait, Ged.Instance.Get<MissionFlavor>(TestCombatLoader.GetMissionFlavorId(["Nowhere"], MissionType.Bait)).MissionType);
            Assert.Equal(
                "Unable to give. Debug commands not available.",
                Assert.Throws<InvalidOperationException>(() => TestItemHelper.Instance.GiveItemIfMissing(new TestWeapon("Nothing"))).Message);
        }

        GameRun.Delete(folder);
    }
}
