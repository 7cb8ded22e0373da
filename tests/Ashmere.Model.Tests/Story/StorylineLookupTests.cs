namespace Ashmere.Model.Tests;

using Ashmere.Model.Storyline;

public sealed class StorylineLookupTests
{
    private readonly StorylineLookup _lookup = new(
    [
        new() { Id = "A", Uid = 7, ForcedCompanionsIds = "x y x" }, new() { Id = "B", IsFinale = true },
        new() { Id = "C" }, new() { Id = "D", IsFinale = true }, new() { Id = "E", Uid = 9 },
    ]);

    [Fact]
    public void Finales_end_chapters()
    {
        Assert.Equal((3, 5), (_lookup.ChapterCount, _lookup.MissionCount));
        Assert.Equal([(3, true), (4, true), (5, false)], Enumerable.Range(0, 3).Select(i => (_lookup[i]!.IndexVisual, _lookup[i]!.HasFinale)));
        var last = _lookup[2, 0]!;
        Assert.Equal(("E", 4, 1, false), (last.SubtypeId, last.IndexGlobal, last.IndexVisual, last.IsFinale));
        Assert.Same(last, _lookup.GetMissionByUid(9));
        Assert.Null(_lookup[3]);
        Assert.Null(_lookup[0, 2]);
    }

    [Fact]
    public void Missions_follow_one_another_across_chapters()
    {
        var mission = _lookup.GetMission(0);
        foreach (var id in "BCDE")
            Assert.Equal($"{id}", (mission = _lookup.GetNextMission(mission))?.SubtypeId);
        Assert.Equal(StorylineMissionExistence.ComingInTheFuture, _lookup.GetNextMission(ref mission));
        Assert.Null(mission);

        mission = _lookup.GetMission(2);
        Assert.Equal("B", (mission = _lookup.GetPreviousMission(mission))?.SubtypeId);
        mission = _lookup.GetPreviousMission(mission);
        Assert.Equal(StorylineMissionExistence.DoesNotExist, _lookup.GetPreviousMission(ref mission));
        Assert.Equal(StorylineMissionExistence.DoesNotExist, _lookup.GetMission(-1, out _));
    }

    [Fact]
    public void A_mission_names_its_companions_and_reward()
    {
        var mission = _lookup.GetMissionByUid(7)!;
        Assert.Equal(["x", "y"], mission.ForcedCompanionsIds);
        Assert.Equal(("x", ""), (mission.ForcedCompanionId, mission.GetForcedCompanionId(2)));
        Assert.Equal(("StoryGacha", 8, 0), (mission.GachaName, mission.GachaLevel, mission.GachaSeed));
    }
}
