namespace Ashmere.Content;

using Ashmere.Content.Portraits;
using Ashmere.Content.Screens;
using Ashmere.GuildQuest;
using Ashmere.Model;

/// <summary>What the tasks and tiers of the guilds' boards look like.</summary>
public static class QuestBoardArt
{
    /// <summary>Five members fit below a square; if there are more, their list scrolls.</summary>
    private static readonly List<QuestBoardAssetHolder.LeaderboardScrollConfiguration> s_memberLists = [new(false, 124), new(false, 216), new(false, 308), new(false, 400), new(false, 492), new(true, 492)];

    public static QuestBoardAssetHolder Create() => new()
    {
        RankStyles = [new(1, Icons.Cup, Colors.Lantern), new(2, null, Color.Hex("#C4CEC6")), new(3, null, Color.Hex("#E39A62"))],
        DefaultLeaderboardRankColor = Colors.Mist,
        DefaultLeaderboardScoreColor = Colors.Bone,
        GuildInternalLeaderboardGroupTask = s_memberLists,
        GuildInternalLeaderboardSoloTask = s_memberLists,
        GuildInternalLeaderboardCompletedTask = s_memberLists,
        TaskIcons =
        [
            new(QuestHook.KillEnemy, () => Icons.Encounter), new(QuestHook.HeadshotKill, () => Icons.Headshot), new(QuestHook.GrenadeKill, () => Icons.Grenade),
            new(QuestHook.WinBattle, () => Icons.Damage), new(QuestHook.ClearStash, () => Icons.Stash), new(QuestHook.ClearMission, () => Icons.Infested),
            new(QuestHook.UpgradeCard, () => Icons.Cards), new(QuestHook.LeaveRescuee, () => Icons.Survivor),
            new(QuestHook.DestructiblePropKill, () => Icons.Grenade), new(QuestHook.BuildOrUpgradeSafehouse, () => Icons.Safehouse),
            .. SpriteCatalogue.Chests.Select(chest => new QuestBoardAssetHolder.TaskIcon(chest.Key, () => CardArt.Chest(chest.Value.Ink, chest.Value.Pips, open: true))),
        ],
        BoardBgs = [.. SeasonGrounds.Names.Select(season => new QuestBoardAssetHolder.BoardBackground(season, () => SeasonGrounds.Picture(season)))],
        TierEmblems =
        [
            new("TierLantern", () => TierLights.Picture(1)), new("TierBonfire", () => TierLights.Picture(2)), new("TierBeacon", () => TierLights.Picture(3)),
            new("TierLighthouse", () => TierLights.Picture(4)), new("TierHalfSun", () => TierLights.Picture(5)),
        ],
    };
}
