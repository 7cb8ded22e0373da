namespace Ashmere.Model.Content;

using Korvane.Sdk.Math;

/// <summary>A mission marker at a fake location.</summary>
public sealed class FakeLocationMarkers : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The FakeLocation row it belongs to.</summary>
    public string FakeLocationId { get; set; } = null!;

    public FixedPoint Latitude { get; set; }

    public FixedPoint Longitude { get; set; }

    /// <summary>The id of the MissionPlacement row that gives the mission's type.</summary>
    public string MissionId { get; set; } = null!;

    public int Level { get; set; }

    /// <summary>A fixed mission subtype, flavour and layout; empty = chosen as usual.</summary>
    public string OverrideSubtypeID { get; set; } = null!;
    public string OverrideFlavorID { get; set; } = null!;
    public string OverrideLayoutID { get; set; } = null!;

    /// <summary>A fixed reward and intermediate reward; empty = as usual.</summary>
    public string OverrideGachaID { get; set; } = null!;
    public string OverrideIntermediateGachaId { get; set; } = null!;
}
