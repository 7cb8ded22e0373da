namespace Ashmere.Model.Storyline;

using Ashmere.Model.Content;

/// <summary>The missions up to a finale, or those after the last one.</summary>
public sealed class StorylineChapter
{
    internal StorylineChapter(int index, int firstMissionIndexGlobal, List<StorylineMission> missions)
    {
        Index = index;
        FirstMissionIndexGlobal = firstMissionIndexGlobal;
        HasFinale = missions[^1].IsFinale;
        Missions = [.. missions.Select((row, i) => new StorylineChapterMission(this, i, row))];
    }

    public int Index { get; }

    /// <summary>The place of the first mission in the whole campaign.</summary>
    public int FirstMissionIndexGlobal { get; }

    public int LastMissionIndexGlobal => FirstMissionIndexGlobal + MissionCount - 1;

    public bool HasFinale { get; }

    public int MissionCount => Missions.Length;

    /// <summary>The number that players see.</summary>
    public int IndexVisual => Index + StorylineSettings.StartingChapterIndex;

    internal StorylineChapterMission[] Missions { get; }

    public StorylineChapterMission? this[int index] => (uint)index < Missions.Length ? Missions[index] : null;
}
