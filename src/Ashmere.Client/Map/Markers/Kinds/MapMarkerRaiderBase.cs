using System.Numerics;
using Ashmere.Model;
using Ashmere.Model.Content;
using Korvane.Engine;
using Korvane.Sdk.Math;

namespace Ashmere.Map;

/// <summary>A post of the raiders. The rarer it is, the more of them stand there.</summary>
public sealed class MapMarkerRaiderBase : MapMissionMarker
{
    /// <summary>Part of the template.</summary>
    public SceneObject Post { get; set; } = null!;

    public override bool LeavesTrace => false;

    public override int? PlayerPower => PlayerModelHelpers.GetCurrentTeamPowerLevel(Player, Ged.Instance);

    protected override void CreateVisuals(MissionSubtype subtype)
    {
        Place(Post);
        int first = MissionPoint.Id.GetFnv1aHashCode() & 0xFF, count = 1 + Math.Min((int)subtype.DynamicRarity, 2);
        for (int i = 0; i < count; i++)
            PlaceFigure(MapAssetHolder.Instance.GetRaider(first + i), new Vector3((i - (count - 1) / 2f) * 9, 0, -6), 180 + i * 17);
    }
}
