using Ashmere.Map;
using Ashmere.Model;
using Ashmere.Model.Content;
using Ashmere.Model.Storyline;
using Korvane.Engine;

namespace Ashmere.Client.Services;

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
        Ged ged = Ged.Instance;
        MissionSubtype subtype = ged.Get<MissionSubtype>(mission.SubtypeId);
        int power = player.GetCurrentPowerLevel(ged, mission.ForcedCompanionId, mission.ForcedWeaponId);
        int difference = Math.Clamp(Math.Max(1, subtype.StaticDifficulty + subtype.PowerLevelDelta) - power, -3, 3);
        List<Color> colors = MapAssetHolder.Instance.DifficultyColors;
        return colors[Math.Min(difference + 3, colors.Count - 1)];
    }
}
