namespace Ashmere.Content;

using Ashmere.Content.Portraits;
using Ashmere.Content.Screens;
using Ashmere.GuildQuest;
using Ashmere.Model;

/// <summary>What the tasks and tiers of the guilds' boards look like; quests have the same signs.</summary>
public static class QuestBoardArt
{
    /// <summary>Five members fit below a square; if there are more, their list scrolls.</summary>
    private static readonly List<QuestBoardAssetHolder.LeaderboardScrollConfiguration> s_memberLists =
    [
        new(false, 124), new(false, 216), new(false, 308), new(false, 400), new(false, 492), new(true, 492)
    ];

    private static readonly Dictionary<string, VectorIcon> s_signs = new()
    {
        [QuestHook.KillEnemy] = Icons.Encounter, [QuestHook.HeadshotKill] = Icons.Headshot, [QuestHook.GrenadeKill] = Icons.Grenade,
        [QuestHook.DestructiblePropKill] = Icons.Grenade,
        [QuestHook.WinBattle] = Icons.Damage, [QuestHook.ClearStash] = Icons.Stash, [QuestHook.ClearMission] = Icons.Infested, [QuestHook.UpgradeCard] = Icons.Cards,
        [QuestHook.LeaveRescuee] = Icons.Survivor, [QuestHook.BuildOrUpgradeSafehouse] = Icons.Safehouse,
    };

    /// <summary>The sign of what a task or a quest asks for. A quest that was taken from the game no longer says it.</summary>
    public static VectorIcon SignOf(string? hook) => s_signs.GetValueOrDefault(hook ?? "", Icons.Quests);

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
            .. s_signs.Select(sign => new QuestBoardAssetHolder.TaskIcon(sign.Key, () => sign.Value)),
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
