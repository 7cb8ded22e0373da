using Ashmere.GuildQuest;
using Ashmere.Model;

namespace Ashmere.Content;

/// <summary>What the tasks and tiers of the guilds' boards look like.</summary>
public static class QuestBoardArt
{
    public static QuestBoardAssetHolder Create() => new()
    {
        TaskIcons =
        [
            new(QuestHook.KillEnemy, Icons.Encounter), new(QuestHook.HeadshotKill, Icons.Headshot), new(QuestHook.GrenadeKill, Icons.Grenade),
            new(QuestHook.WinBattle, Icons.Damage), new(QuestHook.ClearStash, Icons.Stash), new(QuestHook.ClearMission, Icons.Infested),
            new(QuestHook.UpgradeCard, Icons.Cards), new(QuestHook.LeaveRescuee, Icons.Survivor),
        ],
    };
}
