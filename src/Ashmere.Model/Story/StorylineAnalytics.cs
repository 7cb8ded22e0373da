namespace Ashmere.Model.Storyline;

using Korvane.Sdk.Analytics.Model;

public static partial class StorylineAnalytics
{
    public const string ChapterKey = "storyline_chapter";
    public const string MissionKey = "storyline_mission";
    public const string IdKey = "storyline_mission_id";
    public const string CompletionKey = "storyline_mission_completed";

    public static void RecordMissionIdentifiers(IRecordable analytics, StorylineChapterMission mission)
    {
        analytics.RecordField(ChapterKey, mission.Chapter.IndexVisual);
        analytics.RecordField(MissionKey, mission.IndexVisual);
        analytics.RecordField(IdKey, mission.AnalyticsId);
    }

    public static void RecordMissionCompletion(IRecordable analytics, bool isCompleted) =>
        analytics.RecordField(CompletionKey, isCompleted);
}
