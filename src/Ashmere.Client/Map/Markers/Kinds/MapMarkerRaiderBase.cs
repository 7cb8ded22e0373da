namespace Ashmere.Map;

using Korvane.Sdk.Math;

/// <summary>A post of the raiders. The rarer it is, the more of them stand there.</summary>
public sealed class MapMarkerRaiderBase : MapMissionMarker
{
    private static readonly (Vector3 At, float Yaw)[] s_covers = [(new(-13, 0, -8), 24), (new(13, 0, -8), -24), (new(-16, 0, 4), 80), (new(16, 0, 4), -80)];

    /// <summary>Part of the template.</summary>
    public SceneObject Post { get; set; } = null!;

    public override bool LeavesTrace => false;

    public override int? PlayerPower => TeamPower;

    protected override void CreateVisuals(MissionSubtype subtype)
    {
        Place(Post);
        PlaceCovers(subtype.DynamicRarity);
        int first = MissionPoint.Id.GetFnv1aHashCode() & 0xFF, count = 1 + Math.Min((int)subtype.DynamicRarity, 2);
        for (var i = 0; i < count; i++)
            PlaceFigure(MapAssetHolder.Instance.GetRaider(first + i), new Vector3((i - (count - 1) / 2f) * 9, 0, -6), 180 + i * 17);
    }

    private void PlaceCovers(ItemRarity rarity)
    {
        var kind = rarity switch { ItemRarity.Rare => 1, ItemRarity.Epic => 2, _ => 0 };
        if (!SpriteDefinitions.Instance.TryToGetObject3D(AssetBundleHelpers.HumanEnemiesMapCoverIds[kind], out var cover))
            return;
        for (var i = 0; i < kind + 2; i++)
            PlaceFigure(cover, s_covers[i].At, s_covers[i].Yaw);
    }
}
