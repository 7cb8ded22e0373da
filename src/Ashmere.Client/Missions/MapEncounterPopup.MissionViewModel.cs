namespace Ashmere.UX.Popup;

using System.Globalization;
using Ashmere.Combat;
using Ashmere.Map;
using Ashmere.Model.Map;
using Ashmere.Model.Storyline;
using Ashmere.States;
using Ashmere.UX.ViewModel;

public sealed partial class MapEncounterPopup
{
    /// <summary>What waits at a marker. Read anew each time, since missions change while the player looks at them.</summary>
    public sealed class MissionViewModel(MapMarker mapMarker, PlayerModel player, CommandPipeline pipeline, LeanItemViewModel customReward) : ViewModelBase
    {
        private const float SecondsOfAdvice = 2;

        public MapMarker MapMarker { get; } = mapMarker;
        public MissionPoint Mission => MapMarker.MissionPoint!;
        public LeanItemViewModel CustomRewardViewModel { get; } = customReward;
        public bool HasCustomReward => !string.IsNullOrEmpty(Subtype.CustomRewardId) && !LacksRoom;

        /// <summary>Nobody knows who it is before the fight.</summary>
        public bool IsRewardSurvivor => Subtype.CustomRewardId == CurrencyHelpers.Rescuee;

        public string CustomRewardNote => IsRewardSurvivor ? GetText("CustomReward.JoinsYou") : GetText("CustomReward.Guaranteed");

        /// <summary>Null outside of the storyline.</summary>
        public StorylineChapterMission? StorylineMission { get; } =
            mapMarker.MissionPoint!.IsStoryline ? Ged.Instance.StorylineLookup.GetMissionByUid(mapMarker.MissionPoint.StorylineMissionUid) : null;

        /// <summary>Who was seen there. The popup marks against whom its cards are good.</summary>
        public List<RotlingEncounterViewModel> Enemies { get; set; } = [];

        public MissionSubtype Subtype => Mission.GetEffectiveMissionSubtype(Ged.Instance, player, Now);
        public MissionModel? MissionModel => player.GetValidMissionModel(Mission.MissionKey, Now, Mission.DerivedType);

        /// <summary>The places of the first hour are nowhere.</summary>
        public bool CanReport => World.Current.Use<OutsideServices>().HasInspectors && !player.IsVisitingFakeLocation()
            && GameFeatureManager.Instance.IsEnabled(GameFeature.ReportLocation, tutorialOverrides: true);

        public bool IsStoryline => StorylineMission != null;

        public string ForcedCompanionId => StorylineMission?.ForcedCompanionsIds.FirstOrDefault() ?? "";
        public string ForcedWeaponId => StorylineMission?.ForcedWeaponId ?? "";
        public int MaxTierCount => Subtype.TierCount;
        public int Tier => MissionModel?.Tier ?? 1;
        public int MissionLevel => Mission.GetEffectiveStartMissionLevel(player, Now);
        public int MissionDifficulty => Math.Max(1, Mission.GetEffectiveCurrentMissionLevel(player, Now) + Subtype.PowerLevelDelta);
        public bool IsInfestedSite => Mission.GetEffectiveUnwrappedMissionType(Ged.Instance, player, Now) == MissionType.InfestedSite;

        /// <summary>The difficulty above the player's power.</summary>
        public int DifficultyDelta => MissionDifficulty - player.GetCurrentPowerLevel(Ged.Instance, ForcedCompanionId, ForcedWeaponId);

        /// <summary>Of two cards that are a match for the rotlings.</summary>
        public string RotlingPower => Show(PowerOfRotlings);

        /// <summary>Of the hero and the weapon, added up: so everybody sees where it comes from, and what an upgrade does for it.</summary>
        public string CardPower => Show(PowerOfCards);

        /// <summary>Of both powers together.</summary>
        public float RotlingShare => (float)PowerOfRotlings / (PowerOfRotlings + PowerOfCards);

        private int PowerOfRotlings => 2 * PowerCurveHelpers.GetPowerDisplayValue(MissionDifficulty, ItemRarity.Common, Ged, 0, 0);
        private int PowerOfCards => player.GetCurrentPowerDisplayValue(Ged, ForcedCompanionId, ForcedWeaponId);

        public string DifficultyText => GetDifficultyText(DifficultyDelta);

        public Color MarkerBGColor => MapAssetHolder.Instance.GetDifficultyColor(DifficultyDelta);
        public Sprite? CustomIconSprite => CustomIcon?.Icon;

        /// <summary>The sign on the mission's stone.</summary>
        public Sprite? Badge => CustomIconSprite ?? MapMarkerHelper.GetIcon(Subtype, MapMarkerHelper.GetContent(MapMarker.MarkerType, Mission));

        /// <summary>What to do there, before where in the story that is.</summary>
        public string Heading => IsStoryline ? InfoDescription : InfoTitle;

        public string Subheading =>
            StorylineMission is { } mission ? StorylineLocalization.GetHardMissionText(player, mission, DifficultyDelta, Now) ?? $"{InfoTitle} · {InfoSubtitle}" : InfoDescription;

        public string InfoTitle => StorylineMission is { } mission
            ? StorylineLocalization.GetMissionChapterTitle(mission)
            : GetText("MapEncounterPopup.Title.Subtype." + Subtype.LocalizationId);

        /// <summary>How far the chapter has come; empty outside of the storyline.</summary>
        public string InfoSubtitle => StorylineMission is { } mission ? StorylineLocalization.GetMissionChapterProgressText(mission) : "";

        public string InfoDescription => StorylineMission is { } mission
            ? StorylineLocalization.GetMissionName(mission)
            : LacksRoom ? GetText("MissionEndInfo.RescueesFull")
            : GetText("MapEncounterPopup.Description.Subtype." + Subtype.LocalizationId);

        /// <summary>Where in the story it stands; empty outside of it.</summary>
        public string InfoShortTitle => StorylineMission is { } mission ? StorylineLocalization.GetMissionShortTitle(mission) : "";

        /// <summary>What the player has to heal with, and how much he can carry.</summary>
        public string FoodAmount => player.GetFood(Ged) is { } food ? $"{food.Amount}/{player.GetItemSoftCap(food.Id, Ged)}" : "0/0";

        public string InfoLevel => MissionLevel.ToString("00", CultureInfo.InvariantCulture);
        public ItemRarity Rarity => Subtype.DynamicRarity;
        public bool IsRarityAboveCommon => Rarity > ItemRarity.Common;
        public string InfoRarity => GetText($"Items.Rarity.{Rarity}");

        /// <summary>Those of a site: done, the next one, and what comes after.</summary>
        public List<Stage> Stages => [.. Enumerable.Range(1, MaxTierCount).Select(tier => new Stage(tier < Tier, tier == Tier))];

        public object[] StageNumbers => [Math.Min(Tier, MaxTierCount), MaxTierCount];

        /// <summary>The chest that waits. The story has its own.</summary>
        public Sprite? RewardPackIcon
        {
            get
            {
                var reward = StorylineMission is { } story ? Ged.FindGacha(story.GachaName, story.GachaLevel) : Ged.FindGacha(Subtype.CompletionGacha, MissionLevel);
                return SpriteDefinitions.Instance.GetIcon(reward?.ChestObject ?? "");
            }
        }

        public bool IsLocked => Mission.IsLocked(player, Now);

        public string LockedText => Mission.GetLockType(player, Now) switch
        {
            // In the first hour it is the story that opens the next fight.
            not LockType.Unlocked when Mission.Type == MissionType.Encounter && StoryManager.Instance.HasOngoingFTUE() => GetText("FTUE.Map_101.Encounter_Requirements"),
            not LockType.Unlocked when Mission.Type == MissionType.InfestedSite && StoryManager.Instance.HasOngoingFTUE() => GetText("FTUE.Map_101.Infestation_Requirements"),
            LockType.MissingRareHero or LockType.MissingRareGun => GetText("MapEncounterPopup.EquipmentLocked.Rare"),
            LockType.MissingEpicHero or LockType.MissingEpicGun => GetText("MapEncounterPopup.EquipmentLocked.Epic"),
            LockType.MissingLegendaryHero or LockType.MissingLegendaryGun => GetText("MapEncounterPopup.EquipmentLocked.Legendary"),
            LockType.FeatureLocked => GameFeatureManager.GetHowToUnlockText(Mission.MissionSubtype.PlayRequirement),
            LockType.TooLowEncounterBattleLevelWon or LockType.TooLowInfestationBattleLevelWon =>
                GetText($"MapEncounterPopup.LevelLocked.{Mission.Type}", MissionLevel - 1),
            LockType.StorylineLock => StorylineLocalization.GetMissionLockText(),
            _ => "",
        };

        public bool IsTimerVisible => GetTimeLeft(out _) > TimeSpan.Zero;

        /// <summary>Whether there is more to say than what and how hard it is.</summary>
        public bool HasNotes => IsRarityAboveCommon || IsTimerVisible;

        public string Timer
        {
            get
            {
                var left = GetTimeLeft(out var type);
                var time = DateTimeHelpers.LocalizeTime(left, useTotalSeconds: false);
                return type switch
                {
                    MissionTimerType.Dynamic => GetText("MapEncounterPopup.DynamicMissionExpiresIn", time),
                    MissionTimerType.EventExpires => GetText("MapEncounterPopup.EventMissionExpiresIn", time),
                    _ => GetText("MapEncounterPopup.InfestedResetsIn", time),
                };
            }
        }

        /// <summary>Warmer the less of it is left.</summary>
        public Color TimerBackgroundColor => MapAssetHolder.GetThreatColor((long)GetTimeLeft(out _).TotalMinutes, MapAssetHolder.Instance.ThreatColors);

        /// <summary>Whoever is saved then goes his own way, and a fair pays nothing for him.</summary>
        private bool LacksRoom => IsRewardSurvivor && player.IsRescueeCapReached(Ged);

        private static Ged Ged => Ged.Instance;

        private long Now => pipeline.Time;

        private SpriteData? CustomIcon => StorylineMission is { } mission
            ? StorylineSprites.GetMissionBadgeSpriteData(mission)
            : MapMarkerHelper.GetCustomIcon(Subtype);

        public TimeSpan GetTimeLeft(out MissionTimerType type) => EncounterHelper.GetTimeLeft(player, MissionModel, Mission, pipeline, out type);

        /// <param name="above">How far the difficulty is above whoever would go.</param>
        public string GetDifficultyText(int above)
        {
            var step = Math.Clamp(above, -3, 4).ToString("+#;-#;0", CultureInfo.InvariantCulture);
            var text = GetText($"MapEncounterPopup.MissionDifficultyIndicator{step}", MissionDifficulty);
            return s_showsPower ? $"{text} {MissionDifficulty - above}:{MissionDifficulty}" : text;
        }

        public override void Event(string action, object? item, MviBindingBase? sender)
        {
            switch (action)
            {
                case "OnStorylineDetailsClick":
                    StorylinePopup.HintedUid = Mission.StorylineMissionUid;
                    StateManager.Instance.ApplyStateTransition("storyline");
                    break;
                case "Power" when sender != null:
                    Tooltip.ExplainAbove(sender.Owner, GetText("MapEncounterPopup.TeamPower"));
                    break;
                case "Timer" when sender != null && GetTimeLeft(out var type) > TimeSpan.Zero:
                    Tooltip.ExplainAbove(sender.Owner, GetAfterTimerText(type));
                    break;
                case "Enemy" when item is RotlingEncounterViewModel enemy && sender != null:
                    Tooltip.Explain(sender.Owner, enemy.Advice, SecondsOfAdvice);
                    break;
            }
        }

        /// <summary>The story goes on elsewhere. Of other missions that come and go nothing is left, not even half a site.</summary>
        private string GetAfterTimerText(MissionTimerType type) => type != MissionTimerType.Dynamic ? GetText($"MapEncounterPopup.AfterTimer.{type}")
            : IsStoryline ? GetText("MapEncounterPopup.AfterTimer.Dynamic.Story")
            : MaxTierCount > 1 ? GetText("MapEncounterPopup.AfterTimer.Dynamic.Site")
            : GetText("MapEncounterPopup.AfterTimer.Dynamic");

        private static string Show(int power) => power.ToString(CultureInfo.InvariantCulture);

        private static string GetText(string key, params object[] values) => Localization.Instance.GetText(key, values);

        public sealed record Stage(bool Done, bool Current);
    }

    /// <summary>A kind of rotling that was seen at the mission, and whether the chosen cards are good against it.</summary>
    public sealed class RotlingEncounterViewModel : ViewModelBase
    {
        public RotlingType RotlingType { get; init; }
        public Sprite? Icon => SpriteDefinitions.Instance.Get($"Rotling{RotlingType}");

        public string Name => TextHelpers.Capitalize(Localization.Instance.GetText($"{RotlingType}.Name"));

        /// <summary>Who that is, and what helps.</summary>
        public string Advice => Localization.Instance.GetUnformattedText($"MissionTray.Rotling{RotlingType}.Tooltip");

        public bool IsHushling => RotlingType == RotlingType.Hushling;
        public bool HeroIsEffective { get; init; }
        public bool WeaponIsEffective { get; init; }

        /// <summary>Two marks would promise twice as much.</summary>
        public bool TeamIsEffective => HeroIsEffective || WeaponIsEffective;
    }
}
