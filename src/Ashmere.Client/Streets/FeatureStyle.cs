namespace Ashmere.Map.Features;

/// <summary>How a feature is built. The game sets it just before the feature is created.</summary>
public abstract class FeatureStyle;

/// <summary>For roads, rails and paths, and for the outlines of areas.</summary>
public class SegmentStyle : FeatureStyle
{
    public Material? Material { get; set; }

    /// <summary>In metres.</summary>
    public float Width { get; set; }
}

public sealed class LineWaterStyle : SegmentStyle;

public class RegionStyle : FeatureStyle
{
    public bool Fill { get; set; } = true;
    public Material? FillMaterial { get; set; }
    public bool Outline { get; set; }
    public SegmentStyle? OutlineStyle { get; set; }
}

public sealed class AreaWaterStyle : RegionStyle;

public sealed class ExtrudedStructureStyle : FeatureStyle
{
    /// <summary>All buildings get <see cref="FixedHeight"/>, whatever they are outside.</summary>
    public bool ApplyFixedHeight { get; set; }

    public float FixedHeight { get; set; }

    /// <summary>The least height of a building, in metres.</summary>
    public float ExtrudedBuildingFootprintHeight { get; set; }

    /// <summary>What each building's object is copied from.</summary>
    public SceneObject? Template { get; set; }

    public Material? WallMaterial { get; set; }

    /// <summary>Without it roofs are painted like walls.</summary>
    public Material? RoofMaterial { get; set; }

    /// <summary>For rows of windows, which light up at night; without it there are none.</summary>
    public Material? WindowMaterial { get; set; }

    /// <summary>For the light that falls out of the lowest windows; without one none does.</summary>
    public Material? WindowLightMaterial { get; set; }
}

public sealed class ModeledStructureStyle : FeatureStyle
{
    public Material? BuildingMaterial { get; set; }
    public SceneObject? Template { get; set; }
}
