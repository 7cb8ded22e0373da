namespace Ashmere.Tests;

using System.Diagnostics;
using Ashmere.Map.Data;
using Ashmere.Map.Features;
using Ashmere.Model.Map;
using Ashmere.Model.Map.Dynamic;
using Ashmere.Model.Storyline;
using Ashmere.Tests.Guild;
using Korvane.Sdk.Spatial;

/// <summary>What the shipped data offers in the nine regions around a player.</summary>
public sealed class RegionDayTests
{
    private const long Today = 20_000 * TimeSpan.MillisecondsPerDay;

    private readonly PlayerModel _player = new();
    private readonly Region[] _regions;

    /// <summary>How long it took to find their places along the streets, which happens once: a measure of the machine.</summary>
    private readonly TimeSpan _finding;

    public RegionDayTests()
    {
        var middle = S2CellId.FromDegrees(48.2, 11.5, RegionSurvey.RegionLevel);
        var survey = new RegionSurvey([new GrownTown()], GuildGame.Data.MissionPlacement!);
        var start = Stopwatch.GetTimestamp();
        _regions = [.. middle.GetAllNeighbors().Append(middle).SelectMany(survey.FindRegions)];
        _finding = Stopwatch.GetElapsedTime(start);
    }

    [Fact]
    public void There_is_always_something_of_every_kind_to_do_and_never_a_crowd()
    {
        Assert.Equal(9, _regions.Length);
        for (var hour = 0; hour < 24; hour++)
        {
            List<MissionPoint> points = [.. _regions.SelectMany(region => region.MissionPoints.Concat(Show(region, Today + hour * TimeSpan.MillisecondsPerHour)))];
            Assert.True(points.Select(point => point.Type).Distinct().Count() >= 5, $"Little variety at {hour}:00.");
            Assert.InRange(points.Count / 9.0, 5, 45);
            Assert.Equal(points.Count, points.Select(point => point.Position).Distinct().Count());
        }
    }

    /// <summary>Whoever plays on finds the mission after it, which other places show.</summary>
    [Fact]
    public void The_story_goes_on_within_sight()
    {
        var lookup = GuildGame.Data.StorylineLookup;
        var story = _player.StorylineProgress = new StorylineProgress();
        story.Load(lookup);
        var here = Region.GetGeoCoordinates(S2CellId.FromDegrees(48.2, 11.5, RegionSurvey.RegionLevel));
        var sight = GuildGame.Data.Get<MissionPlacement>(nameof(MissionType.Storyline)).VisibilityDistance;
        List<string> missing = [];
        for (; story.CurrentMission is { } next; story.MarkMissionAsFinished(lookup, next.Uid))
            for (var hour = 0; hour < 24; hour += 3)
                if (!_regions.SelectMany(region => Show(region, Today + (next.Uid * 24 + hour) * TimeSpan.MillisecondsPerHour))
                    .Any(point => point.StorylineMissionUid == next.Uid && point.Position.DistanceTo(here) < sight))
                    missing.Add($"{next.SubtypeId} at {hour}:00");
        Assert.Empty(missing);
    }

    /// <summary>From lamp to lamp, a walk each, as nothing waits where one was lit.</summary>
    [Fact]
    public void The_first_chapters_lead_through_the_town()
    {
        var lookup = GuildGame.Data.StorylineLookup;
        var story = _player.StorylineProgress = new StorylineProgress();
        story.Load(lookup);
        var here = Region.GetGeoCoordinates(S2CellId.FromDegrees(48.2, 11.5, RegionSurvey.RegionLevel));
        HashSet<string> lit = [];
        for (; story.CurrentMission is { Chapter.Index: < 2 } next; story.MarkMissionAsFinished(lookup, next.Uid))
        {
            var lamp = _regions.SelectMany(region => Show(region, Today + TimeSpan.MillisecondsPerDay / 2))
                .Where(point => point.StorylineMissionUid == next.Uid && !lit.Contains(point.Id)).MinBy(point => point.Position.DistanceTo(here))!;
            Assert.InRange(lamp.Position.DistanceTo(here), 20, 450);
            here = lamp.Position;
            lit.Add(lamp.Id);
        }
    }

    /// <summary>Each day and on the map, so it must not be felt. The best of some runs, as other tests keep the machine busy.</summary>
    [Fact]
    public void Their_day_is_drawn_within_a_moment()
    {
        var best = double.MaxValue;
        for (var day = 0; day < 30; day++)
        {
            var watch = Stopwatch.StartNew();
            foreach (var region in _regions)
                Show(region, Today + day * TimeSpan.MillisecondsPerDay);
            best = double.Min(best, watch.Elapsed.TotalMilliseconds);
        }

        Assert.InRange(best, 0, _finding.TotalMilliseconds / 8);
    }

    private List<MissionPoint> Show(Region region, long time) => RegionScheduler.RetrieveScheduledMissionPoints(GuildGame.Data, _player, region, time);
}
