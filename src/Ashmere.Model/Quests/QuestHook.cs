namespace Ashmere.Model;

/// <summary>What quests can count.</summary>
public static partial class QuestHook
{
    public const string CreateBuilding = "CreateBuilding";
    public const string UpgradeSafehouse = "UpgradeSafehouse";
    public const string BuildOrUpgradeSafehouse = "BuildOrUpgradeSafehouse";
    public const string ClearMission = "ClearMission";
    public const string KillEnemy = "KillEnemy";
    public const string HeadshotKill = "HeadshotKill";
    public const string GrenadeKill = "GrenadeKill";
    public const string DestructiblePropKill = "DestructiblePropKill";
    public const string WinBattle = "WinBattle";
    public const string LeaveRescuee = "LeaveRescuee";
    public const string SaveRescuee = "SaveRescuee";
    public const string ClearStash = "ClearStash";
    public const string DeployBait = "DeployBait";
    public const string CollectCard = "CollectCard";
    public const string CollectBoardReward = "CollectBoardReward";
    public const string UpgradeCard = "UpgradeCard";
    public const string ReachCardPower = "ReachCardPower";
    public const string CollectCardState = "CollectCardState";
    public const string OwnCardState = "OwnCardState";
    public const string ModCardState = "ModCardState";
    public const string JoinGuild = "JoinGuildState";
    public const string CompleteStorylineQuest = "CompleteStorylineQuest";

    /// <summary>Counted by the timed quests themselves; nothing tells of it.</summary>
    public const string CompleteAllCategoryQuests = "CompleteAllCategoryQuests";

    public const string ReachXPLevel = "ReachXPLevelState";
}
