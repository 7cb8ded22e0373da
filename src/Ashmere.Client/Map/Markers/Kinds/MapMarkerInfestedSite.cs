namespace Ashmere.Map;

/// <summary>A house that something has grown into, and who comes out of it.</summary>
public sealed class MapMarkerInfestedSite : MapMissionMarker
{
    private static readonly (Vector3 At, float Yaw)[] s_doors = [(new(-8, 0, -10), 196), (new(7, 0, -12), 168)];

    /// <summary>What stands there, by rarity. Part of the template.</summary>
    public SceneObject[] Nests { get; set; } = [];

    protected override void CreateVisuals(MissionSubtype subtype)
    {
        Place(Nests[Math.Min((int)subtype.DynamicRarity, Nests.Length - 1)]);
        var types = GetRotlings();
        for (var i = 0; types.Length > 0 && i < s_doors.Length; i++)
            PlaceFigure(MapAssetHolder.Instance.GetMapRotlingVisual(types[i % types.Length]), s_doors[i].At, s_doors[i].Yaw);
    }
}
