namespace Ashmere.Map;

/// <summary>A house that something has grown into.</summary>
public sealed class MapMarkerInfestedSite : MapMissionMarker
{
    /// <summary>What stands there, by rarity. Part of the template.</summary>
    public SceneObject[] Nests { get; set; } = [];

    protected override void CreateVisuals(MissionSubtype subtype) => Place(Nests[Math.Min((int)subtype.DynamicRarity, Nests.Length - 1)]);
}
