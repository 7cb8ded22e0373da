namespace Ashmere.Model;

/// <summary>What quests can count.</summary>
public static partial class QuestHook
{
    public const string CollectCard = "CollectCard";
    public const string UpgradeCard = "UpgradeCard";
    public const string ReachCardPower = "ReachCardPower";
    public const string CollectCardState = "CollectCardState";
    public const string OwnCardState = "OwnCardState";
    public const string ModCardState = "ModCardState";
    public const string JoinGuild = "JoinGuildState";
    public const string ReachXPLevel = "ReachXPLevelState";
}
