namespace Ashmere.UX.Popup;

using System.Globalization;
using Ashmere.Model.Storyline;
using Korvane.Sdk.Core;
using Korvane.Sdk.UX.Globalization;

/// <summary>What the player sees after a fight. Everything that was won is his already.</summary>
public sealed partial class MissionEndViewModel : ViewModelBase
{
    private const int MostGuildQuests = 3;

    private readonly CommandPipeline _pipeline;
    private readonly PlayerModel _player;
    private readonly MissionModel _mission;
    private readonly MissionSubtype _missionSubtype;
    private readonly PlayerBaitInfo? _baitInfo;
    private readonly List<string> _companionsIds;
    private readonly int _rescueesAlive, _rescueesGained;
    private BaitByScore _baitByScore = new();
    private string _localizedTitle = "", _localizedTitle2ndLine = "";

    /// <param name="guildQuestProgresses">May still grow.</param>
    /// <param name="storylineMission">Null for a mission outside the story.</param>
    /// <param name="savedTalentInvokeInfo">The perks that helped.</param>
    /// <param name="companionsIds">Those who fought beside the player.</param>
    /// <param name="rescueesGained">Those for whom there was room.</param>
    public MissionEndViewModel(
        CommandPipeline pipeline, List<GuildQuestProgressViewModel> guildQuestProgresses, PlayerModel player, bool victory, MissionModel mission,
        StorylineChapterMission? storylineMission, List<TalentInvokeInfo>? savedTalentInvokeInfo, List<string> companionsIds, int rescueesAlive, int rescueesGained)
    {
        (_pipeline, _player, _mission, _companionsIds) = (pipeline, player, mission, companionsIds);
        (IsVictory, _rescueesAlive, _rescueesGained) = (victory, rescueesAlive, rescueesGained);
        GuildQuestProgresses = guildQuestProgresses;
        _missionSubtype = Ged.Get<MissionSubtype>(mission.MissionSubtypeId!);
        _baitInfo = player.GetBaitInfoById(mission.Id, mission.Difficulty, player.BaitSharedRegionId, addIfNotFound: false);
        if (storylineMission != null)
        {
            IsStorylineMission = true;
            StorylineMissionShortTitle = StorylineLocalization.GetMissionShortTitle(storylineMission);
            StorylineMissionName = StorylineLocalization.GetMissionName(storylineMission);
            StorylineMissionBadgeSprite = StorylineSprites.GetMissionBadgeSprite(storylineMission);
            StorylineMissionDifficultyColor = StorylineSprites.GetMissionDifficultyColor(player, storylineMission);
        }

        PrepareNextGachaValues();
        if (victory)
            UpdatePlayerQuestProgresses();
        AddInfo(savedTalentInvokeInfo ?? []);
    }

    public List<MissionEndInfoViewModel> MissionEndInfo { get; } = [];

    /// <summary>Who is there to help the player up. Nobody is there twice, also when the player wears a companion's face.</summary>
    public List<string> BeatenComrades => field ??= IsVictory ? [] : [.. _companionsIds.Where(companion => companion != PortraitInfo.DefaultHero)];

    public List<GuildQuestProgressViewModel> GuildQuestProgresses { get; }

    /// <summary>The few that moved most. It stays the same list until others do.</summary>
    public List<GuildQuestProgressViewModel> GuildQuestsToTell
    {
        get
        {
            List<GuildQuestProgressViewModel> most = [.. GuildQuestProgresses.OrderByDescending(quest => quest.GainedShare).Take(MostGuildQuests)];
            return most.SequenceEqual(field) ? field : field = most;
        }
    } = [];

    public List<PlayerQuestProgressViewModel> PlayerQuestProgresses { get; set; } = [];

    public bool IsVictory { get; }

    /// <summary>The player ran, and knows why.</summary>
    public bool HasFled { get; init; }

    /// <summary>The player beat the rotlings, but came too late for all whom he was called to.</summary>
    public bool WasNobodySaved { get; init => field = value && IsVictory; }

    /// <summary>Nobody was saved, but the fight was won for something else, too.</summary>
    public bool IsChestLeft => WasNobodySaved && HasGachaCard;

    /// <summary>A fight that is won isn't all well when nobody was saved.</summary>
    public string Outcome => WasNobodySaved ? Texts.GetText("MissionEnd.NobodySaved") : LocalizedTitle2ndLine;

    public bool IsStorylineMission { get; set; }
    public string StorylineMissionShortTitle { get; set; } = "";
    public string StorylineMissionName { get; } = "";
    public Sprite? StorylineMissionBadgeSprite { get; set; }
    public Color StorylineMissionDifficultyColor { get; set; } = Color.White;

    public string LocalizedTitle => _localizedTitle == "" ? _localizedTitle = MakeTitle() : _localizedTitle;

    public string LocalizedTitle2ndLine
    {
        get
        {
            if (_localizedTitle2ndLine == "" && IsVictory)
            {
                _localizedTitle2ndLine = WasTournament ? Texts.GetText("MissionEnd.Title2.Tournament")
                    : UnwrappedType == MissionType.Bait ? Texts.GetText("MissionEnd.Title2.Victory.Played")
                    : HasRescued ? Texts.GetText("MissionEnd.Title2.Victory.Rescue")
                    : HasMoreStages ? Texts.GetText("MissionEnd.Title2.Tiered", _mission.Tier - 1, _mission.TierCount)
                    : IsStorylineMission ? Texts.GetText("MissionEnd.Title2.Victory.Story")
                    : UnwrappedType == MissionType.InfestedSite ? Texts.GetText("MissionEnd.Title2.Victory")
                    : UnwrappedType is MissionType.HumanRaiders or MissionType.HumanBoss ? Texts.GetText("MissionEnd.Title2.Victory.Beaten")
                    : Texts.GetText("MissionEnd.Title2.Victory.Fight");
            }

            return LocalizedTitle == "" ? "" : _localizedTitle2ndLine;
        }
    }

    public string LocalizedButtonText =>
        Texts.GetText(HasMissionGacha && !(UnwrappedType == MissionType.InfestedSite && _mission.IsCompleted()) ? "MissionEnd.ClaimReward" : "MissionEnd.Accept");

    public bool HasQuestProgress => ShowsPlayerQuests || ShowsBoard;

    /// <summary>Only once there is a page that tells of them.</summary>
    public bool ShowsPlayerQuests => HasPlayerQuestProgress && !LessonGuide.IsBeforeTown;

    /// <summary>Only once the player has seen the board.</summary>
    public bool ShowsBoard => HasGuildQuestProgress
        && (!LessonGuide.IsBeforeTown || StoryManager.Instance.IsCheckpointPassed(Checkpoint.GuildBoardTasksContextTutorialIntroCompleted));

    public bool HasGuildQuestProgress => GuildQuestProgresses.Count > 0;

    public bool HasPlayerQuestProgress => PlayerQuestProgresses.Count > 0;

    /// <summary>Until when the first companion rests.</summary>
    public long FatiguedUntilUtcUnixMs => _companionsIds is [var first, ..] ? _player.GetHero(first)?.FatiguedUntilUtcUnixMs ?? 0 : 0;

    public bool ShowCompanionInfo => _player.CurrentCompanionId != null && FatiguedUntilUtcUnixMs >= _pipeline.Time;

    public bool WasBait => _mission is { Type: MissionType.Bait, IsTournamentMission: false } && IsVictory;

    public bool WasTournament => _mission.IsTournamentMission;

    public bool ShowTiers => WasBait || WasTournament || (_mission.IsStoryline && _mission.TierCount >= 2);

    /// <summary>The steps of the way that are done, or less than 0 where there is no such way.</summary>
    public int CurrentTier => _baitInfo?.Tries ?? (_mission is { IsStoryline: true, TierCount: >= 2 } && IsVictory ? _mission.Tier - 1 : -1);

    public string PhaseLabelText => CurrentTier < 0
        ? ""
        : string.Format(CultureInfo.InvariantCulture, "{0}/{1} {2}", CurrentTier, _missionSubtype.TierCount, Texts.GetText("MissionEndInfo.Completed"));

    /// <summary>While chests are opened over it.</summary>
    public bool IsRewardsScreenActive => PopupManager.Instance.IsOpen<RewardPopup>();

    private static Ged Ged => Ged.Instance;

    private static LocalizationProviderBase Texts => Localization.Instance;

    private MissionType UnwrappedType => _mission.GetUnwrappedBaseMissionType(Ged);

    /// <summary>The tries at a bait are no stages: nothing there gets weaker.</summary>
    private bool HasMoreStages => UnwrappedType != MissionType.Bait && _mission.TierCount > 1 && !_mission.IsCompleted();

    private bool HasRescued => _mission.MissionSubtypeId == "Rescue" && _rescueesAlive > 0;

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        if (action == "Surprise" && sender != null)
            IAnnouncedChest.ExplainSurprise(sender);
        if (action != "AnimationCompleted" || Convert.ToString(item, CultureInfo.InvariantCulture) is not { Length: > 0 } id)
            return;
        GuildQuestProgresses.FindAll(quest => quest.QuestNumber == id).ForEach(quest => quest.SetAnimationComplete());
        PlayerQuestProgresses.FindAll(quest => quest.ViewId == id).ForEach(quest => quest.SetAnimationComplete());
    }

    public void UpdatePlayerQuestProgresses()
    {
        var number = 0;
        foreach (var category in _player.QuestsModel.QuestsCategoryToQuestsProgressMap.Values)
        {
            foreach (var progress in category.QuestsProgress ?? [])
            {
                if (progress.Claimed || progress.LastProgressChange == 0 || Ged.Quests?.Find(row => row.Id == progress.QuestId) is not { } quest)
                    continue;
                var description = QuestDescriptionHelper.GetLocalizedDescription(quest, progress.Target, Texts);
                PlayerQuestProgresses.Add(new PlayerQuestProgressViewModel(description, progress, progress.Target, ++number));
            }
        }
    }

    private string MakeTitle()
    {
        if (!IsVictory)
            return Texts.GetText("MissionEnd.Title.Defeat");
        if (HasRescued)
            return _rescueesAlive == 1 ? Texts.GetText("MissionEnd.Title.Victory.Rescuee") : Texts.GetText("MissionEnd.Title.Victory.Rescuees");
        if (HasMoreStages)
            return Texts.GetText("MissionEnd.Title.Tiered");
        return IsStorylineMission
            ? Texts.GetUnformattedText("StorylineMissionEndPopup.Mission")
            : Texts.GetText("MapEncounterPopup.Title.Subtype." + _missionSubtype.LocalizationId);
    }
}
