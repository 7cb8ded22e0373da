namespace Ashmere.Model.Tests;

using Ashmere.Model.Combat;
using Ashmere.Model.Content;

public sealed class AggroTests
{
    [Fact]
    public void Herds_lose_their_calm_by_time_and_by_noise()
    {
        var herd = new RotlingGroupModel();
        herd.Init("3_1", 20, 0, 100, 0);

        Assert.False(herd.UpdateAggro(19999));
        herd.AddShotAggroToRegulars(5, 7000);
        herd.AddShotAggroToRegulars(1, 8000);
        Assert.True(herd.UpdateAggro(13999));
        Assert.Equal((AggroLevel.Suspicious, AggroLevel.Calm, 7000), (herd.RegularAggroLevel, herd.HushlingAggroLevel, herd.InitialShot));
        Assert.False(herd.UpdateAggro(13999));
        Assert.True(herd.UpdateAggro(14000));
        Assert.Equal((AggroLevel.Attack, AggroLevel.Calm), (herd.RegularAggroLevel, herd.HushlingAggroLevel));
        Assert.True(herd.UpdateAggro(new DateTimeOffset(2026, 12, 31, 0, 0, 0, default).ToUnixTimeMilliseconds()));
        Assert.Equal(AggroLevel.Attack, herd.HushlingAggroLevel);
    }

    [Theory]
    [InlineData(ShotSilencing.None, true, 5)]
    [InlineData(ShotSilencing.Bow, true, 5)]
    [InlineData(ShotSilencing.Talent, false, 0)]
    public void A_hit_wakes_its_herd_and_annoys_the_nearest(ShotSilencing silencing, bool wakesHerd, int noise)
    {
        var fight = TestFight.Start();
        var (near, far) = (fight.Combat.RotlingGroups.Find(group => group.SpawnId == "3_1")!, fight.Combat.RotlingGroups.Find(group => group.SpawnId == "5_1")!);
        var target = fight.Combat.Rotlings.Find(rotling => rotling.SpawnId == "5_1");

        fight.Game.Run(context => AggroHelpers.ApplyAggro(context, fight.Combat, target, 5, silencing));

        Assert.Equal(wakesHerd, far.ShouldRegularRotlingsAttack(0));
        Assert.Equal(noise, (int)near.RegularShotAggro);
    }

    [Fact]
    public void Hushlings_wake_to_silence()
    {
        var fight = TestFight.Start(change: ged => ged.MissionFlavor![0].RotlingType = [new() { Type = RotlingType.Hushling, Weight = 1 }]);
        var target = fight.Combat.Rotlings.Find(rotling => rotling.SpawnId == "5_1");

        fight.Game.Run(context => AggroHelpers.ApplyAggro(context, fight.Combat, target, 5, ShotSilencing.Talent | ShotSilencing.Bow));

        // 5 of the shot, 11 for its silence, 12 for the bow, and 10 where it hit.
        Assert.Equal(
            [("3_1", 28, 3), ("5_1", 38, 3)],
            fight.Combat.RotlingGroups.OrderBy(group => group.SpawnId)
                .Select(group => (group.SpawnId, (int)group.HushlingShotAggro, (int)group.RegularShotAggro)));
    }
}
