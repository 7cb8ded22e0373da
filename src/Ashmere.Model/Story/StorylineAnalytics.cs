namespace Ashmere.Model.Storyline;

using Korvane.Sdk.Analytics.Model;

public static partial class StorylineAnalytics
{
    public const string ChapterKey = "storyline_chapter";
    public const string MissionKey = "storyline_mission";
    public const string IdKey = "storyline_mission_id";

    public static void RecordMissionIdentifiers(IRecordable analytics, StorylineChapterMission mission)
    {
        analytics.RecordField(ChapterKey, mission.Chapter.IndexVisual);
        analytics.RecordField(MissionKey, mission.IndexVisual);
        analytics.RecordField(IdKey, mission.AnalyticsId);
    }
}
