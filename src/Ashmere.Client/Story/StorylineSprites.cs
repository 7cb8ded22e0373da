namespace Ashmere.Client.Services;

using Ashmere.Map;
using Ashmere.Model.Storyline;

/// <summary>The badges of the campaign's missions.</summary>
public static class StorylineSprites
{
    /// <summary>A mission without a badge bears that of the nearest one before it.</summary>
    public static SpriteData? GetMissionBadgeSpriteData(StorylineChapterMission? mission)
    {
        while (mission != null && string.IsNullOrEmpty(mission.SpriteId))
            mission = Ged.Instance.StorylineLookup.GetPreviousMission(mission);
        return mission == null ? null : SpriteDefinitions.Instance.GetData(mission.SpriteId!, SpriteCategory.UserDefined);
    }

    public static Sprite? GetMissionBadgeSprite(StorylineChapterMission? mission) => GetMissionBadgeSpriteData(mission)?.Icon;

    /// <summary>How hard the mission is for the player; white for none.</summary>
    public static Color GetMissionDifficultyColor(PlayerModel player, StorylineChapterMission? mission)
    {
        if (mission == null)
            return Color.White;
        var colors = MapAssetHolder.Instance.DifficultyColors;
        return colors[Math.Min(Math.Clamp(GetDifficulty(player, mission), -3, 3) + 3, colors.Count - 1)];
    }

    /// <summary>Above the player's power.</summary>
    public static int GetDifficulty(PlayerModel player, StorylineChapterMission mission)
    {
        var ged = Ged.Instance;
        var subtype = ged.Get<MissionSubtype>(mission.SubtypeId);
        return Math.Max(1, subtype.StaticDifficulty + subtype.PowerLevelDelta) - player.GetCurrentPowerLevel(ged, mission.ForcedCompanionId, mission.ForcedWeaponId);
    }
}
