namespace Ashmere.Model.Migrations;

using Newtonsoft.Json.Linq;
using Vexo.Sdk;

/// <summary>Whoever knows the guild's board needs no lesson about it after joining another guild.</summary>
public sealed class PlayerModel_9_0_0_to_11_1_0() : PlayerMigration("11.1.0", "9.0.0")
{
    private const string JoinedGuildTutorial = "JoinedGuildBoardTasksContextTutorialCompleted";

    private static readonly string[] s_steps =
    [
        "GuildBoardTasksContextTutorialIntroCompleted", "GuildBoardTasksContextTutorialTaskCompleteCompleted",
        "GuildBoardTasksContextTutorialTaskInProgressCompleted",
        "GuildBoardTasksContextTutorialRewardTaskInProgressCompleted",
        "GuildBoardTasksContextTutorialCompletionRewardCompleted",
    ];

    protected override bool Edit(JObject player, ILoggingService log)
    {
        if (GetLevel(player) != 0
            && Get<JObject>(player, "Checkpoints") is { } checkpoints
            && Get<JObject>(checkpoints, "Checkpoints") is { } counts
            && !counts.ContainsKey(JoinedGuildTutorial)
            && s_steps.All(counts.ContainsKey))
            PassCheckpoint(player, JoinedGuildTutorial, 1000, 1);
        log.Info(() => "Migration to PlayerModel v11.1.0 complete.");
        return true;
    }
}
