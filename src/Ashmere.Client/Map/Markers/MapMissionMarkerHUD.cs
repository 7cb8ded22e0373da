using System.Globalization;
using System.Numerics;
using Ashmere.Client.Services;
using Ashmere.Model.Content;
using Ashmere.Model.Map;
using Ashmere.StoryEngine;
using Ashmere.UX;
using Korvane.Engine;
using Korvane.Sdk.UX.Globalization;

namespace Ashmere.Map;

/// <summary>
/// What a mission's sign tells: by its colour how hard it will be, by its frame how rare, by the disc what it pays, or why
/// not yet.
/// </summary>
public sealed class MapMissionMarkerHUD : MapMarkerHUD
{
    private const float c_height = 104, c_footHeight = 24, c_border = 6;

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
    public SceneObject Badge { get; set; } = null!;
    public UiImage BadgeIcon { get; set; } = null!;
    public SceneObject Rest { get; set; } = null!;
    public UiText Cooldown { get; set; } = null!;

    protected override bool IsInCooldown => Mission.IsInCooldown;

    private MapMissionMarker Mission => (MapMissionMarker)Marker;

    public override void RefreshContent(bool isOpen)
    {
        Stone.Active = !Mission.IsInCooldown;
        Rest.Active = Mission.IsInCooldown;
        if (isOpen && !Mission.IsInCooldown && Mission.MissionSubtype is { } subtype)
            Describe(subtype);
        base.RefreshContent(isOpen);
    }

    public override void UpdateTexts()
    {
        base.UpdateTexts();
        if (!Rest.Active)
            return;
        Cooldown.Text = !StoryManager.Instance.HasOngoingFTUE()
            ? DateTimeHelpers.LocalizeTimeInMinutes((long)Mission.CooldownTime.TotalMilliseconds)
            : Localization.Instance.GetText("FTUE.Map101.MissionCooldown");
    }

    private void Describe(MissionSubtype subtype)
    {
        MapAssetHolder assets = MapAssetHolder.Instance;
        MissionPoint point = Mission.MissionPoint;
        MapAssetHolder.MapMarkerAsset look = MapMarkerHelper.GetContent(Mission.MarkerType, point);
        int rarity = (int)subtype.DynamicRarity;
        Icon.Sprite = look.Icon;
        Face.Color = look.FaceColors.Count > 0
            ? look.FaceColors[Math.Min(rarity, look.FaceColors.Count - 1)]
            : assets.GetDifficultyColor(Mission.DifficultyLevel - (Mission.PlayerPower ?? 0));
        ShowRarity(look.FaceColors.Count > 0 ? 0 : rarity);
        ShowLevel();
        Lock.Active = Mission.IsLocked();
        BadgeIcon.Sprite = Mission.IsInBikeDistance() ? assets.BikeSign : assets.GetRewardSign(subtype.Id);
        Badge.Active = !Lock.Active && BadgeIcon.Sprite != null;
    }

    /// <summary>The rarer, the more stones at its foot.</summary>
    private void ShowRarity(int rarity)
    {
        bool isRare = rarity > 0;
        Frame.Owner.Active = Foot.Active = isRare;
        Stone.Rect().Height = c_height + (isRare ? c_footHeight : 0);
        Face.Owner.Rect().OffsetMin = new Vector2(c_border, c_border + (isRare ? c_footHeight : 0));
        Frame.BorderColor = MapAssetHolder.Instance.CollectableCardVisuals[rarity].RarityColor;
        for (int i = 0; i < Pips.Length; i++)
            Pips[i].Active = isRare && i <= rarity;
    }

    private void ShowLevel()
    {
        MissionPoint point = Mission.MissionPoint;
        Level.Owner.Active = Mission.MarkerType != MapMarkerType.Stash;
        if (point.IsStoryline)
        {
            Level.Text = StorylineLocalization.GetMissionShortTitle(Ged.Instance.StorylineLookup.GetMissionByUid(point.StorylineMissionUid));
            return;
        }

        int level = Mission.MissionLevel;
        Level.Text = level.ToString("00", CultureInfo.InvariantCulture);
        if (s_missionLevels.TryGetValue(point.MissionKey, out int last) && last != level)
            ActivateSpinAnimation();
        s_missionLevels[point.MissionKey] = level;
    }
}
