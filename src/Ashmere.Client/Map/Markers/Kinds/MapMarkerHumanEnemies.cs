namespace Ashmere.Map;

using Korvane.Sdk.Math;

/// <summary>Two raiders who keep the street, or their boss.</summary>
public sealed class MapMarkerHumanEnemies : MapMissionMarker
{
    /// <summary>Raiders who lost move on.</summary>
    public override bool LeavesTrace => false;

    public override int? PlayerPower => TeamPower;

    protected override void CreateVisuals(MissionSubtype subtype)
    {
        var first = MissionPoint.Id.GetFnv1aHashCode() & 0xFF;
        for (var i = 0; i < 2; i++)
            PlaceFigure(MapAssetHolder.Instance.GetRaider(first + i), new Vector3(i * 10 - 5, 0, i * 3), 196 - i * 30);
    }
}
