namespace Ashmere.Model.Storyline;

using Ashmere.Model.Content;

/// <summary>A mission of the campaign at its place in a chapter.</summary>
public sealed class StorylineChapterMission
{
    internal StorylineChapterMission(StorylineChapter chapter, int index, StorylineMission row)
    {
        Chapter = chapter;
        Index = index;
        SubtypeId = row.Id;
        Uid = row.Uid;
        AnalyticsId = row.AnalyticsId;
        SpawnChance = row.SpawnChance;
        Intro = row.Intro;
        Outro = row.Outro;
        SpriteId = row.SpriteId;
        ForcedWeaponId = row.ForcedWeaponId;
        ForcedCompanionsIds = string.IsNullOrEmpty(row.ForcedCompanionsIds)
            ? [] : [.. row.ForcedCompanionsIds.Split(' ').Distinct()];
    }

    public StorylineChapter Chapter { get; }

    public int Index { get; }

    public string SubtypeId { get; }

    /// <summary>Stays the same when missions are added before this one.</summary>
    public int Uid { get; }

    public int AnalyticsId { get; }

    /// <summary>Percent.</summary>
    public int SpawnChance { get; }

    public string? Intro { get; }

    public string? Outro { get; }

    public string? SpriteId { get; }

    public string? ForcedWeaponId { get; }

    public List<string> ForcedCompanionsIds { get; }

    public string ForcedCompanionId => GetForcedCompanionId(0);

    /// <summary>The place in the whole campaign.</summary>
    public int IndexGlobal => Chapter.FirstMissionIndexGlobal + Index;

    /// <summary>The number that players see.</summary>
    public int IndexVisual => Index + StorylineSettings.StartingChapterMissionIndex;

    public bool IsFinale => Chapter.HasFinale && Index == Chapter.MissionCount - 1;

    public string GachaName => StorylineSettings.GachaName;

    public int GachaLevel => Uid + 1;

    public int GachaSeed => StorylineSettings.GachaSeed;

    /// <summary>Empty when the mission asks for no companion there.</summary>
    public string GetForcedCompanionId(int index) =>
        (uint)index < ForcedCompanionsIds.Count ? ForcedCompanionsIds[index] : "";
}
