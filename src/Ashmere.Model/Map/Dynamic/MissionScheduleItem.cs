namespace Ashmere.Model.Map.Dynamic;

using Ashmere.Model.Content;
using Ashmere.Model.Storyline;

/// <summary>A mission that a place shows for a while.</summary>
/// <param name="RegionId">The token of the region.</param>
/// <param name="Uid">Counts the missions of one day.</param>
/// <param name="Type">What it is, without the difference between fixed and daily missions.</param>
/// <param name="TypeIndex">Counts the day's missions of that type.</param>
/// <param name="Time">When it is there.</param>
/// <param name="StorylineMission">Null for a mission outside the storyline.</param>
public readonly record struct MissionScheduleItem(
    string RegionId, long Uid, MissionType Type, int TypeIndex, TimeRange Time, StorylineChapterMission? StorylineMission);
