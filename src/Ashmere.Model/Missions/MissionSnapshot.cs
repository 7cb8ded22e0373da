namespace Ashmere.Model;

/// <summary>A won mission whose last reward waits to be claimed.</summary>
public sealed class MissionSnapshot
{
    public int Tier;
    public int TierCount;
    public bool IsStoryline;
    public int StorylineMissionUid;
    public string? MissionSubtypeId;
    public int CurrentLevel;
    public string? OverrideCompletionGachaId;

    public MissionSnapshot() { }

    public MissionSnapshot(MissionModel mission)
    {
        Tier = mission.Tier;
        TierCount = mission.TierCount;
        IsStoryline = mission.IsStoryline;
        StorylineMissionUid = mission.StorylineMissionUid;
        MissionSubtypeId = mission.MissionSubtypeId;
        CurrentLevel = mission.CurrentLevel;
        OverrideCompletionGachaId = mission.OverrideCompletionGachaId;
    }

    public bool IsCompleted => TierCount < Tier;

    public bool IsValid => Tier != 0;
}
