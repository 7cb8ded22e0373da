namespace Ashmere.Model;

using Ashmere.Model.Content;

/// <summary>The points of the game that the player has passed: tutorials, levels, rewards given once.</summary>
public sealed class Checkpoint
{
    public const string TutorialIntroStarted = nameof(TutorialIntroStarted);
    public const string Combat101Introduced = nameof(Combat101Introduced);
    public const string FirstTimeAvatar = nameof(FirstTimeAvatar);
    public const string FirstTimeLocation = nameof(FirstTimeLocation);
    public const string FirstTimeName = nameof(FirstTimeName);
    public const string FirstTimeGroupInvite = nameof(FirstTimeGroupInvite);
    public const string Map101Introduced = nameof(Map101Introduced);
    public const string Map102Introduced = nameof(Map102Introduced);
    public const string Map103Introduced = nameof(Map103Introduced);
    public const string Combat103Introduced = nameof(Combat103Introduced);
    public const string TutorialIntroCompleted = nameof(TutorialIntroCompleted);
    public const string ShopTutorialStarted = nameof(ShopTutorialStarted);
    public const string ShopTutorialCompleted = nameof(ShopTutorialCompleted);
    public const string SafehouseTutorialStarted = nameof(SafehouseTutorialStarted);
    public const string SafehouseTutorialCompleted = nameof(SafehouseTutorialCompleted);
    public const string SafehouseReachableTutorialCompleted = nameof(SafehouseReachableTutorialCompleted);
    public const string CardUpgradeTutorialInfestationCompleted = nameof(CardUpgradeTutorialInfestationCompleted);
    public const string CardUpgradeTutorialInfestationRewardClaimed = nameof(CardUpgradeTutorialInfestationRewardClaimed);
    public const string CardUpgradeTutorialStarted = nameof(CardUpgradeTutorialStarted);
    public const string CardUpgradeTutorialCompleted = nameof(CardUpgradeTutorialCompleted);
    public const string GuildJoinTutorialStarted = nameof(GuildJoinTutorialStarted);
    public const string GuildJoinTutorialCompleted = nameof(GuildJoinTutorialCompleted);
    public const string GuildReminderCompleted = nameof(GuildReminderCompleted);
    public const string GuildBoardTutorialStarted = nameof(GuildBoardTutorialStarted);
    public const string GuildBoardTutorialCompleted = nameof(GuildBoardTutorialCompleted);
    public const string GuildBoardTasksContextTutorialStarted = nameof(GuildBoardTasksContextTutorialStarted);
    public const string GuildBoardTasksContextTutorialCompleted = nameof(GuildBoardTasksContextTutorialCompleted);
    public const string JoinedGuildBoardTasksContextTutorialCompleted = nameof(JoinedGuildBoardTasksContextTutorialCompleted);
    public const string GuildBoardTasksContextTutorialIntroCompleted = nameof(GuildBoardTasksContextTutorialIntroCompleted);
    public const string GuildBoardTasksContextTutorialTaskInProgressCompleted = nameof(GuildBoardTasksContextTutorialTaskInProgressCompleted);
    public const string GuildBoardTasksContextTutorialTaskCompleteCompleted = nameof(GuildBoardTasksContextTutorialTaskCompleteCompleted);
    public const string GuildBoardTasksContextTutorialRewardTaskInProgressCompleted = nameof(GuildBoardTasksContextTutorialRewardTaskInProgressCompleted);
    public const string GuildBoardTasksContextTutorialCompletionRewardCompleted = nameof(GuildBoardTasksContextTutorialCompletionRewardCompleted);
    public const string GuildBoardProgressContextTutorialStarted = nameof(GuildBoardProgressContextTutorialStarted);
    public const string GuildBoardProgressContextTutorialCompleted = nameof(GuildBoardProgressContextTutorialCompleted);
    public const string TalentTutorialStarted = nameof(TalentTutorialStarted);
    public const string TalentTutorialCompleted = nameof(TalentTutorialCompleted);
    public const string ARTutorialStarted = nameof(ARTutorialStarted);
    public const string ARTutorialCompleted = nameof(ARTutorialCompleted);
    public const string PvpMainContextTutorialStarted = nameof(PvpMainContextTutorialStarted);
    public const string PvpMainContextTutorialCompleted = nameof(PvpMainContextTutorialCompleted);
    public const string PvpDefenseContextTutorialStarted = nameof(PvpDefenseContextTutorialStarted);
    public const string PvpDefenseContextTutorialCompleted = nameof(PvpDefenseContextTutorialCompleted);
    public const string HeroChangeTutorialCompleted = nameof(HeroChangeTutorialCompleted);
    public const string WalkingReminderCompleted = nameof(WalkingReminderCompleted);
    public const string FarhavenMapTutorialCompleted = nameof(FarhavenMapTutorialCompleted);
    public const string WeaponChangeTutorialCompleted = nameof(WeaponChangeTutorialCompleted);
    public const string InfestationTutorialStarted = nameof(InfestationTutorialStarted);
    public const string GrenadeTutorialGachaClaimed = nameof(GrenadeTutorialGachaClaimed);
    public const string GrenadeTutorialCompleted = nameof(GrenadeTutorialCompleted);
    public const string InfestationCombatCompleted = nameof(InfestationCombatCompleted);
    public const string RealWorldAccessed = nameof(RealWorldAccessed);

    /// <summary>The player rose in a staged town, which lacks much of what levels open.</summary>
    public const string LevelReachedBeforeTown = nameof(LevelReachedBeforeTown);

    /// <summary>In his own town the player has heard what is open by now.</summary>
    public const string LevelToldInTown = nameof(LevelToldInTown);

    public const string TrackingPermissionCompleted = nameof(TrackingPermissionCompleted);
    public const string PanTutorialCompleted = nameof(PanTutorialCompleted);
    public const string ZoomTutorialCompleted = nameof(ZoomTutorialCompleted);
    public const string FlareTutorialCompleted = nameof(FlareTutorialCompleted);
    public const string BaitTutorialCompleted = nameof(BaitTutorialCompleted);
    public const string MapMarkersFirstTimeReveal = nameof(MapMarkersFirstTimeReveal);
    public const string Rescue101Cleared = nameof(Rescue101Cleared);
    public const string Encounter101Cleared = nameof(Encounter101Cleared);
    public const string BowContextTutorialCompleted = nameof(BowContextTutorialCompleted);
    public const string NewFreeRoamModeAddedCompleted = nameof(NewFreeRoamModeAddedCompleted);
    public const string FreeRoamFirstActivationDone = nameof(FreeRoamFirstActivationDone);
    public const string FreeRoamFirstUseCompleted = nameof(FreeRoamFirstUseCompleted);
    public const string FreeRoamFirstGraceTimeCompleted = nameof(FreeRoamFirstGraceTimeCompleted);
    public const string StorylineMissionWon = nameof(StorylineMissionWon);
    public const string StorylineEndingHeard = nameof(StorylineEndingHeard);
    public const string BattlePassBegun = nameof(BattlePassBegun);
    public const string QuestsBegun = nameof(QuestsBegun);

    /// <summary>How often each checkpoint was passed.</summary>
    public OrderedDictionary<string, int> Checkpoints = [];

    /// <summary>When each checkpoint was passed last.</summary>
    public OrderedDictionary<string, long> CheckpointTimeStamps = [];

    public delegate void CheckpointAddedListener(string checkpoint);

    /// <summary>Raised each time a checkpoint is passed, not only the first.</summary>
    public event CheckpointAddedListener? OnCheckpointAdded;

    public bool AreVirtualMissionsCompleted => IsPassed(TutorialIntroCompleted);

    /// <summary>Passed when the player claims that level.</summary>
    public static string PlayerLevel(int level) => $"PlayerLevel{level}";

    /// <summary>Passed when the player gets that level's reward.</summary>
    public static string PlayerLevelUpGachaReceived(int level) => $"PlayerLevelUpGachaReceived{level}";

    public bool IsPassed(string name) => Checkpoints.ContainsKey(name);

    /// <summary>Any one of a feature's requirements will do; its board checkpoint is needed besides.</summary>
    public bool IsPassed(FeatureUnlocks feature) =>
        (feature.Requirement is not { Count: > 0 } requirements || IsAnyPassed(requirements))
        && (string.IsNullOrEmpty(feature.VexoBoardCheckpoint) || IsPassed(feature.VexoBoardCheckpoint));

    public void SetPassed(string name, long time)
    {
        Checkpoints[name] = GetAmountPassed(name) + 1;
        CheckpointTimeStamps[name] = time;
        OnCheckpointAdded?.Invoke(name);
    }

    public int GetAmountPassed(string name) => Checkpoints.GetValueOrDefault(name);

    public long GetTimeStamp(string name) => CheckpointTimeStamps.GetValueOrDefault(name);

    /// <summary>The map asks this every frame, so nothing may be allocated.</summary>
    private bool IsAnyPassed(List<FeatureUnlocks_Requirement> requirements)
    {
        foreach (var requirement in requirements)
        {
            if (IsPassed(requirement.CheckpointId))
                return true;
        }

        return false;
    }
}
