namespace Ashmere.Map;

using Ashmere.Model.Map;

public static class MapMarkerHelper
{
    /// <summary>How a marker at that point looks.</summary>
    public static MapAssetHolder.MapMarkerAsset GetContent(MapMarkerType markerType, MissionPoint? missionPoint) =>
        MapAssetHolder.Instance.GetMapMarker(markerType, GetModifiers(missionPoint));

    /// <summary>The picture that a mission brings along, once it has been fetched; null for most.</summary>
    public static SpriteData? GetCustomIcon(MissionSubtype subtype) =>
        string.IsNullOrEmpty(subtype.CustomIcon) ? null : SpriteDefinitions.Instance.GetData(subtype.CustomIcon, SpriteCategory.Downloaded);

    /// <summary>What waits there: somebody who calls for help is told from a mere fight at first sight.</summary>
    public static Sprite? GetIcon(MissionSubtype subtype, MapAssetHolder.MapMarkerAsset look) =>
        GetCustomIcon(subtype)?.Icon ?? (MissionSubtype.IsRescue(subtype.Id) ? MapAssetHolder.Instance.EncounterRescueReward : look.Icon);

    public static MapMarkerModifier GetModifiers(MissionPoint? missionPoint) =>
        missionPoint is { Type: MissionType.Encounter or MissionType.DynamicEncounter } && missionPoint.IsRevealed() && missionPoint.Flavor is { } flavor
        && MissionFlavorHelper.GetRotlingTypeComprisal(flavor, RotlingType.Hushling) != MissionFlavorRotlingTypeComprisal.None
            ? MapMarkerModifier.Hushling : MapMarkerModifier.None;

    public static bool HasModifier(MissionPoint? missionPoint, MapMarkerModifier modifier) => GetModifiers(missionPoint).HasFlag(modifier);

    /// <summary>None for a mission that the map doesn't show.</summary>
    public static MapMarkerType GetMarkerType(MissionPoint missionPoint) => missionPoint.Type switch
    {
        MissionType.Storyline => missionPoint.IsStoryline ? MapMarkerType.Storyline : MapMarkerType.None,
        MissionType.InfestedSite => MapMarkerType.InfestedSite,
        MissionType.Stash => MapMarkerType.Stash,
        MissionType.Encounter => MapMarkerType.Encounter,
        MissionType.HumanRaiders => MapMarkerType.HumanRaiders,
        MissionType.HumanBoss => MapMarkerType.HumanBoss,
        MissionType.RaiderBase => MapMarkerType.RaiderBase,
        _ => MapMarkerType.None,
    };
}
