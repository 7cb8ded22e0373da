namespace Ashmere.Content;

using Ashmere.Content.Portraits;
using Ashmere.GuildQuest;
using Ashmere.Model;

/// <summary>What the tasks and tiers of the guilds' boards look like.</summary>
public static class QuestBoardArt
{
    public static QuestBoardAssetHolder Create() => new()
    {
        TaskIcons =
        [
            new(QuestHook.KillEnemy, () => Icons.Encounter), new(QuestHook.HeadshotKill, () => Icons.Headshot), new(QuestHook.GrenadeKill, () => Icons.Grenade),
            new(QuestHook.WinBattle, () => Icons.Damage), new(QuestHook.ClearStash, () => Icons.Stash), new(QuestHook.ClearMission, () => Icons.Infested),
            new(QuestHook.UpgradeCard, () => Icons.Cards), new(QuestHook.LeaveRescuee, () => Icons.Survivor),
            new(QuestHook.DestructiblePropKill, () => Icons.Grenade), new(QuestHook.BuildOrUpgradeSafehouse, () => Icons.Safehouse),
            .. SpriteCatalogue.Chests.Select(chest => new QuestBoardAssetHolder.TaskIcon(chest.Key, () => CardArt.Chest(chest.Value.Ink, chest.Value.Pips, open: true))),
        ],
        TierEmblems =
        [
            new("TierLantern", () => TierLights.Picture(1)), new("TierBonfire", () => TierLights.Picture(2)), new("TierBeacon", () => TierLights.Picture(3)),
            new("TierLighthouse", () => TierLights.Picture(4)), new("TierHalfSun", () => TierLights.Picture(5)),
        ],
    };
}
