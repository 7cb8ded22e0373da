namespace Ashmere.Map;

using System.Globalization;
using Ashmere.Model.Map;
using Ashmere.Model.Storyline;
using Korvane.Sdk.UX.Globalization;

/// <summary>
/// What a mission's sign tells: by its colour how hard it will be, by its frame how rare, by the disc what it pays, or why
/// not yet.
/// </summary>
public sealed partial class MapMissionMarkerHUD : MapMarkerHUD
{
    private const float Height = 104, FootHeight = 24, Border = 6;

    /// <summary>Of the picture: with a number below, and alone.</summary>
    private const float IconSize = 40, LoneIconSize = 56;

    /// <summary>What was shown last for each mission: signs come and go, and only a new level is news.</summary>
    private static readonly Dictionary<string, int> s_missionLevels = [];

    // Parts of the template.
    public SceneObject Stone { get; set; } = null!;
    public UiShape Face { get; set; } = null!;
    public UiShape Frame { get; set; } = null!;
    public UiImage Icon { get; set; } = null!;
    public UiText Level { get; set; } = null!;
    public SceneObject[] Pips { get; set; } = [];
    public SceneObject Foot { get; set; } = null!;
    public SceneObject Lock { get; set; } = null!;
    public SceneObject Warning { get; set; } = null!;
    public SceneObject Badge { get; set; } = null!;
    public UiImage BadgeIcon { get; set; } = null!;
    public SceneObject Rest { get; set; } = null!;
    public UiText Cooldown { get; set; } = null!;

    /// <summary>Before the word that all is done, or before the time until it begins again.</summary>
    public SceneObject ClearedMark { get; set; } = null!;

    public SceneObject ReturnMark { get; set; } = null!;

    /// <summary>Stands where the distance was, once the player has come to where the story goes on.</summary>
    public SceneObject Invitation { get; set; } = null!;

    protected override bool IsInCooldown => Mission.IsInCooldown;

    protected override Vector2 ReadSize => IsInCooldown ? Rest.Rect().Size : base.ReadSize;

    protected override float Lowest => Invitation.Active ? -0.5f : base.Lowest;

    private MapMissionMarker Mission => (MapMissionMarker)Marker;

    /// <summary>Null for a mission without a story.</summary>
    private StorylineChapterMission? StorylineMission =>
        Mission.MissionPoint is { IsStoryline: true } point ? Ged.Instance.StorylineLookup.GetMissionByUid(point.StorylineMissionUid) : null;

    public override void RefreshContent(bool isOpen)
    {
        // One that only tells its way is seen as well.
        if ((isOpen || Group.Alpha > 0) && !Mission.IsInCooldown && Mission.MissionSubtype is { } subtype)
            Show(Describe(subtype));
        Stone.Active = !Mission.IsInCooldown;
        Rest.Active = Mission.IsInCooldown;
        base.RefreshContent(isOpen);
    }

    public override void UpdateTexts()
    {
        base.UpdateTexts();
        Invitation.Active = Mission is { IsNextOfStory: true, IsInRange: true, IsInCooldown: false, IsBehindSheet: false };
        ShowDebugText();
        if (Rest.Active)
        {
            var isFirstHour = StoryManager.Instance.HasOngoingFTUE();
            ShowRest(
                isFirstHour ? Localization.Instance.GetText("FTUE.Map101.MissionCooldown") : DateTimeHelpers.LocalizeTime(Mission.CooldownTime, useTotalSeconds: false),
                comesBack: !isFirstHour);
        }
    }

    public void Show(MissionSign sign)
    {
        Icon.Sprite = sign.Icon;
        Face.Color = sign.Face;
        Level.Text = sign.Level;
        Level.Owner.Active = sign.Level.Length > 0;
        Icon.Owner.Rect().Size = new Vector2(sign.Level.Length > 0 ? IconSize : LoneIconSize);
        Lock.Active = sign.IsLocked;
        Warning.Active = sign.IsVeryHard;
        BadgeIcon.Sprite = sign.Badge;
        Badge.Active = !sign.IsLocked && sign.Badge != null;

        // The rarer, the more stones at its foot.
        var isRare = sign.Rarity > 0;
        Foot.Active = isRare;
        Frame.Owner.Active = isRare || sign.Rim != null;
        Frame.BorderColor = sign.Rim ?? MapAssetHolder.Instance.CollectableCardVisuals[sign.Rarity].RarityColor;
        Stone.Rect().Height = Height + (isRare ? FootHeight : 0);
        Face.Owner.Rect().OffsetMin = new Vector2(Border, Border + (isRare ? FootHeight : 0));
        for (var i = 0; i < Pips.Length; i++)
            Pips[i].Active = i <= sign.Rarity;
    }

    public void ShowRest(string time, bool comesBack)
    {
        (ClearedMark.Active, ReturnMark.Active) = (!comesBack, comesBack);
        Stone.Active = false;
        Rest.Active = true;
        Cooldown.Text = time;
    }

    private MissionSign Describe(MissionSubtype subtype)
    {
        var assets = MapAssetHolder.Instance;
        var look = MapMarkerHelper.GetContent(Mission.MarkerType, Mission.MissionPoint);
        var rarity = (int)subtype.DynamicRarity;
        var tellsDifficulty = look.FaceColors.Count == 0;
        var difficulty = Mission.DifficultyLevel - (Mission.PlayerPower ?? 0);
        var icon = StorylineSprites.GetMissionBadgeSprite(StorylineMission) ?? MapMarkerHelper.GetIcon(subtype, look);
        var reward = assets.GetRewardSign(subtype.Id);
        return new MissionSign(
            icon,
            Mission.IsInReachOfFlare == false || Mission.IsLocked() ? assets.InactivityColor
            : tellsDifficulty ? assets.GetDifficultyColor(difficulty) : look.FaceColors[Math.Min(rarity, look.FaceColors.Count - 1)],
            Mission.MarkerType == MapMarkerType.Stash ? "" : DescribeLevel(),
            tellsDifficulty ? rarity : 0,
            Mission.IsInBikeDistance() ? assets.BikeSign : reward == icon ? null : reward,
            Mission.IsLocked(),
            Mission.IsInReachOfFlare == true ? assets.ReachColor : look.Rim,
            tellsDifficulty && difficulty > 1 && Mission.IsInReachOfFlare != false);
    }

    private string DescribeLevel()
    {
        var point = Mission.MissionPoint;
        if (point.IsStoryline)
            return StorylineLocalization.GetMissionShortTitle(StorylineMission);

        // It goes by who plays it.
        if (Mission.IsInReachOfFlare != null && (Mission.MissionSubtype!.StaticDifficulty < 1 || !Mission.IsInActivePlayerInteractionRange(0)))
            return "";

        var level = Mission.MissionLevel;
        if (s_missionLevels.GetValueOrDefault(point.MissionKey, -1) != level)
            ActivateSpinAnimation();
        s_missionLevels[point.MissionKey] = level;
        return level.ToString("00", CultureInfo.InvariantCulture);
    }

    /// <param name="Icon">What waits there.</param>
    /// <param name="Face">How hard it will be.</param>
    /// <param name="Level">Empty where there is none.</param>
    /// <param name="Rarity">0 for what is common.</param>
    /// <param name="Badge">What it pays, or what brings the player there.</param>
    /// <param name="IsLocked">Not yet.</param>
    /// <param name="Rim">Instead of the rarity's.</param>
    /// <param name="IsVeryHard">For those who don't see it by the colour.</param>
    public sealed record MissionSign(
        Sprite? Icon, Color Face, string Level = "", int Rarity = 0, Sprite? Badge = null, bool IsLocked = false, Color? Rim = null, bool IsVeryHard = false);
}
