namespace Ashmere.Map.Features;

public enum FeatureKind : byte
{
    /// <summary>A building given by its outline and height.</summary>
    ExtrudedStructure,

    /// <summary>A building with a shape of its own.</summary>
    ModeledStructure,
    Region,
    Segment,
    AreaWater,
    LineWater,

    /// <summary>What fills a piece of a tile between all others. No source delivers it.</summary>
    Details,
}

public enum StructureUsage : byte
{
    Unspecified,
    Bar,
    Bank,
    Lodging,
    Cafe,
    Restaurant,
    EventVenue,
    TouristDestination,
    Shopping,
    School,

    // These look the same everywhere, whatever their outline.
    Church,
    WaterTower,
    Lighthouse,
    Windmill,
    Mast,
    FerrisWheel,
    Gasometer,
}

public enum RegionUsage : byte
{
    Unspecified,
    Park,
    Beach,
    Forest,

    /// <summary>A square or car park.</summary>
    Paved,
}

public enum SegmentUsage : byte
{
    Unspecified,
    Road,
    LocalRoad,
    ArterialRoad,
    Highway,
    ControlledAccessHighway,
    Footpath,
    Rail,
    Ferry,
}
