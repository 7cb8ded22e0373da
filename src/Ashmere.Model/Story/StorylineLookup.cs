namespace Ashmere.Model.Storyline;

using Ashmere.Model.Content;

/// <summary>The storyline's missions in the order of play, in chapters that end with a finale.</summary>
public sealed class StorylineLookup
{
    private readonly List<StorylineChapter> _chapters = [];
    private readonly List<StorylineChapterMission> _missions = [];

    public StorylineLookup(List<StorylineMission>? allMissionData)
    {
        var rows = new List<StorylineMission>();
        foreach (var row in allMissionData ?? [])
        {
            rows.Add(row);
            if (row.IsFinale)
                EndChapter();
        }
        if (rows.Count > 0)
            EndChapter();

        void EndChapter()
        {
            var chapter = new StorylineChapter(_chapters.Count, _missions.Count, rows);
            _chapters.Add(chapter);
            _missions.AddRange(chapter.Missions);
            rows.Clear();
        }
    }

    public int MissionCount => _missions.Count;

    public int ChapterCount => _chapters.Count;

    public StorylineChapter? this[int chapterIndex] =>
        (uint)chapterIndex < _chapters.Count ? _chapters[chapterIndex] : null;

    public StorylineChapterMission? this[int chapterIndex, int missionIndex] => this[chapterIndex]?[missionIndex];

    public StorylineChapterMission? GetMission(int indexGlobal)
    {
        GetMission(indexGlobal, out var mission);
        return mission;
    }

    public StorylineMissionExistence GetMission(int indexGlobal, out StorylineChapterMission? mission)
    {
        mission = (uint)indexGlobal < _missions.Count ? _missions[indexGlobal] : null;
        return mission != null ? StorylineMissionExistence.Exists
            : indexGlobal < 0 ? StorylineMissionExistence.DoesNotExist
            : StorylineMissionExistence.ComingInTheFuture;
    }

    public StorylineChapterMission? GetPreviousMission(StorylineChapterMission? mission)
    {
        GetPreviousMission(ref mission);
        return mission;
    }

    /// <summary>Replaces the mission by the one before it, or by null.</summary>
    public StorylineMissionExistence GetPreviousMission(ref StorylineChapterMission? mission) =>
        mission == null ? StorylineMissionExistence.DoesNotExist : GetMission(mission.IndexGlobal - 1, out mission);

    public StorylineChapterMission? GetNextMission(StorylineChapterMission? mission)
    {
        GetNextMission(ref mission);
        return mission;
    }

    /// <summary>Replaces the mission by the one after it, or by null.</summary>
    public StorylineMissionExistence GetNextMission(ref StorylineChapterMission? mission) =>
        mission == null ? StorylineMissionExistence.DoesNotExist : GetMission(mission.IndexGlobal + 1, out mission);

    public StorylineChapterMission? GetMissionByUid(int uid) => _missions.Find(mission => mission.Uid == uid);
}
