namespace Ashmere.Model.Migrations;

using Newtonsoft.Json.Linq;
using Vexo.Sdk;

/// <summary>Whoever knows the game needs none of the new lessons; the others begin anew.</summary>
public sealed class PlayerModel_6_0_0_to_9_0_0() : PlayerMigration("9.0.0", "6.0.0")
{
    private static readonly string[] s_tutorialCheckpoints =
    [
        "TutorialIntroStarted", "Combat101Introduced", "FirstTimeAvatar", "FirstTimeLocation", "FirstTimeName",
        "FirstTimeGroupInvite", "Map101Introduced", "Map102Introduced", "Map103Introduced", "Combat103Introduced",
        "TutorialIntroCompleted", "ShopTutorialStarted", "ShopTutorialCompleted", "SafehouseTutorialStarted",
        "SafehouseTutorialCompleted", "SafehouseReachableTutorialCompleted", "CardUpgradeTutorialInfestationCompleted",
        "CardUpgradeTutorialInfestationRewardClaimed", "CardUpgradeTutorialStarted", "CardUpgradeTutorialCompleted",
        "GuildJoinTutorialStarted", "GuildJoinTutorialCompleted", "GuildReminderCompleted", "GuildBoardTutorialStarted",
        "GuildBoardTutorialCompleted", "GuildBoardTasksContextTutorialStarted",
        "GuildBoardTasksContextTutorialCompleted", "GuildBoardTasksContextTutorialIntroCompleted",
        "GuildBoardTasksContextTutorialTaskInProgressCompleted", "GuildBoardTasksContextTutorialTaskCompleteCompleted",
        "GuildBoardTasksContextTutorialRewardTaskInProgressCompleted",
        "GuildBoardTasksContextTutorialCompletionRewardCompleted", "GuildBoardProgressContextTutorialStarted",
        "GuildBoardProgressContextTutorialCompleted", "TalentTutorialStarted", "TalentTutorialCompleted",
        "ARTutorialStarted", "ARTutorialCompleted", "HeroChangeTutorialCompleted", "WalkingReminderCompleted",
        "FarhavenMapTutorialCompleted", "WeaponChangeTutorialCompleted", "InfestationTutorialStarted",
        "GrenadeTutorialGachaClaimed", "GrenadeTutorialCompleted", "InfestationCombatCompleted", "RealWorldAccessed",
        "PanTutorialCompleted", "ZoomTutorialCompleted", "FlareTutorialCompleted", "BaitTutorialCompleted",
        "MapMarkersFirstTimeReveal", "Rescue101Cleared", "Encounter101Cleared",
    ];

    protected override bool Edit(JObject player, ILoggingService log)
    {
        var level = GetLevel(player);
        var checkpoints = Get<JObject>(player, "Checkpoints");
        if (checkpoints == null || Get<JObject>(checkpoints, "Checkpoints")?.ContainsKey("TutorialIntroCompleted") != true)
            player["Level"] = 0;
        else if (level != 0)
            foreach (var name in s_tutorialCheckpoints)
                PassCheckpoint(player, name, 1000, 1);

        if (level != 0 && checkpoints != null)
            PassCheckpoint(player, "BeginnerPassComplete", 1, 1);
        log.Info(() => "Migration to PlayerModel v9.0.0 complete.");
        return true;
    }
}
