namespace Ashmere.Map;

using Korvane.Sdk.Math;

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
        if (types.Length == 0)
            return;
        // At each site somebody else, but always the same.
        var chance = new Random(MissionPoint.Id.GetFnv1aHashCode());
        var weights = Array.ConvertAll(types, entry => entry.Weight);
        foreach ((var at, var yaw) in s_doors)
            PlaceFigure(MapAssetHolder.Instance.GetMapRotlingVisual(types[weights.WeightedRandom(chance)].Type), at, yaw);
    }
}
