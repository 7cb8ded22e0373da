namespace Ashmere.Map;

using Ashmere.Map.Features;

/// <summary>
/// How the map's streets, houses, parks and waters look: one definition for each use, and the one for use 0 for all
/// others. Designers fill it.
/// </summary>
public sealed class MapFeatureStyleDefinitions
{
    private readonly Dictionary<(FeatureKind, byte), FeatureStyle> _styles = [];

    public AreaWaterStyle? AreaWaterStyleDefinition { get; set; }
    public LineWaterStyle? LineWaterStyleDefinition { get; set; }

    /// <summary>What fills the tiles between everything else; nothing without it.</summary>
    public DetailStyle? DetailStyleDefinition { get; set; }

    public Dictionary<RegionUsage, RegionStyle> RegionStyleDefinitions { get; set; } = [];
    public Dictionary<SegmentUsage, SegmentStyle> SegmentStyleDefinitions { get; set; } = [];
    public Dictionary<StructureUsage, ExtrudedStructureStyle> ExtrudedStructureStyleDefinitions { get; set; } = [];
    public Dictionary<StructureUsage, ModeledStructureStyle> ModeledStructureStyleDefinitions { get; set; } = [];

    /// <summary>Called once, when all is filled in.</summary>
    public void Initialize()
    {
        Add(FeatureKind.Region, RegionStyleDefinitions);
        Add(FeatureKind.Segment, SegmentStyleDefinitions);
        Add(FeatureKind.ExtrudedStructure, ExtrudedStructureStyleDefinitions);
        Add(FeatureKind.ModeledStructure, ModeledStructureStyleDefinitions);
    }

    /// <summary>The style that each kind of feature starts from.</summary>
    public Dictionary<FeatureKind, FeatureStyle> GetOptions()
    {
        var options = new Dictionary<FeatureKind, FeatureStyle>
        {
            [FeatureKind.ExtrudedStructure] = _styles[(FeatureKind.ExtrudedStructure, 0)],
            [FeatureKind.ModeledStructure] = _styles[(FeatureKind.ModeledStructure, 0)],
            [FeatureKind.Region] = _styles[(FeatureKind.Region, 0)],
            [FeatureKind.Segment] = _styles[(FeatureKind.Segment, 0)],
        };
        if (AreaWaterStyleDefinition != null)
            options[FeatureKind.AreaWater] = AreaWaterStyleDefinition;
        if (LineWaterStyleDefinition != null)
            options[FeatureKind.LineWater] = LineWaterStyleDefinition;
        return options;
    }

    /// <summary>Dresses a feature that is about to be built by its use, where its kind has styles for uses.</summary>
    public void ApplyTo(FeatureCreation creation)
    {
        var feature = creation.Feature;
        creation.Style = _styles.GetValueOrDefault((feature.Kind, feature.Usage)) ?? _styles.GetValueOrDefault((feature.Kind, (byte)0)) ?? creation.Style;
    }

    private void Add<TUsage, TStyle>(FeatureKind kind, Dictionary<TUsage, TStyle> definitions)
        where TUsage : struct, Enum
        where TStyle : FeatureStyle
    {
        foreach ((var usage, var style) in definitions)
            _styles[(kind, Convert.ToByte(usage, System.Globalization.CultureInfo.InvariantCulture))] = style;
    }
}
