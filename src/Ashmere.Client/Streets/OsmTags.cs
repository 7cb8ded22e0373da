/*
 * Turns an element's tags, and whether its outline is closed, into one OsmKind, or into null.
 * Classify tries the kinds in a fixed order and the first match wins, so moving a check changes
 * what an element with several fitting tags becomes. Buildings go first, then parts, landmarks,
 * paved grounds, streets, rails, ferries and at last water and land. For buildings, Walls
 * estimates a height, Heights sets it against the given one, and IsOfTower decides which of the
 * two holds. Nothing is kept between calls.
 */
namespace Ashmere.Map.Features;

using System.Globalization;

/// <summary>Sorts OpenStreetMap's tags into the kinds that the map draws.</summary>
public static class OsmTags
{
    private const float StoreyHeight = 3.1f, RoofHeight = 1.2f, DefaultHeight = 7.5f, TallestBuilding = 900;

    /// <summary>Null for what the map doesn't show.</summary>
    public static OsmKind? Classify(Dictionary<string, string> tags, bool closed)
    {
        var name = tags.GetValueOrDefault("name", "");
        if (closed && Is(tags, "building"))
        {
            var walls = Walls(tags);
            (var low, var high) = Heights(tags, walls);
            // A building on the ground whose given height seems to be its tower's gets the height
            // of its walls. A town hall of height 70 without storeys has walls of 14; 70 is more
            // than 28, so it becomes 14 high.
            return new OsmKind(FeatureKind.ExtrudedStructure, (byte)Use(tags), name, low, low == 0 && IsOfTower(tags, high, walls) ? walls : high) { Walls = walls };
        }

        // Reached only if "building" is missing or "no". Without storeys the walls go in as 0, not
        // as a guess by kind, so a part that gives no height either gets 0 for both ends.
        if (closed && Is(tags, "building:part"))
        {
            (var low, var high) = Heights(tags, tags.ContainsKey("building:levels") ? Walls(tags) : 0);
            return new OsmKind(FeatureKind.ExtrudedStructure, MinHeight: low, Height: high) { Walls = DefaultHeight, IsPart = true };
        }

        if (closed && ManMade(tags) is { } landmark)
            return new OsmKind(FeatureKind.ExtrudedStructure, (byte)landmark, name, 0, 25);
        // Stands after the buildings, so a tunnel tag doesn't hide them, but drops streets, rails
        // and waters.
        if (Is(tags, "tunnel"))
            return null;
        // Must precede the streets: a closed multipolygon with a highway but without area=yes
        // would otherwise become a segment.
        if (closed && IsPaved(tags))
            return new OsmKind(FeatureKind.Region, (byte)RegionUsage.Paved, name);
        // A highway that Street doesn't know ends the search with null, even if a railway tag is
        // there as well.
        if (tags.TryGetValue("highway", out var highway) && tags.GetValueOrDefault("area") != "yes")
            return Street(highway) is { } street ? new OsmKind(FeatureKind.Segment, (byte)street, street == SegmentUsage.Footpath ? "" : name) : null;
        if (tags.GetValueOrDefault("railway") is "rail" or "light_rail" or "tram" or "narrow_gauge")
            return new OsmKind(FeatureKind.Segment, (byte)SegmentUsage.Rail);
        if (tags.GetValueOrDefault("route") == "ferry")
            return new OsmKind(FeatureKind.Segment, (byte)SegmentUsage.Ferry);
        // Open lines, and rings with area=no, can only be flowing water from here on. A river of
        // width "30 m" gets 30, one without a readable width 18.
        if (!closed || tags.GetValueOrDefault("area") == "no")
        {
            return tags.GetValueOrDefault("waterway") switch
            {
                "river" => new OsmKind(FeatureKind.LineWater, Name: name, Width: Length(tags, "width", 18)),
                "canal" => new OsmKind(FeatureKind.LineWater, Name: name, Width: Length(tags, "width", 12)),
                "stream" => new OsmKind(FeatureKind.LineWater, Name: name, Width: Length(tags, "width", 4)),
                _ => null,
            };
        }

        if (IsWater(tags))
            return new OsmKind(FeatureKind.AreaWater, Name: name);
        return Region(tags) is { } region ? new OsmKind(FeatureKind.Region, (byte)region, name) : null;
    }

    private static bool Is(Dictionary<string, string> tags, string key) => tags.GetValueOrDefault(key, "no") != "no";

    private static StructureUsage? ManMade(Dictionary<string, string> tags) => tags.GetValueOrDefault("man_made") switch
    {
        "water_tower" => StructureUsage.WaterTower,
        "lighthouse" => StructureUsage.Lighthouse,
        "windmill" => StructureUsage.Windmill,
        "gasometer" => StructureUsage.Gasometer,
        _ => null,
    };

    private static bool IsWater(Dictionary<string, string> tags) =>
        tags.GetValueOrDefault("natural") == "water" || tags.ContainsKey("water")
        || tags.GetValueOrDefault("waterway") is "riverbank" or "dock"
        || tags.GetValueOrDefault("landuse") is "reservoir" or "basin"
        || tags.GetValueOrDefault("leisure") == "swimming_pool";

    /// <summary>
    /// The amenity decides first, so underground parking is refused even if it is a highway area,
    /// too. Otherwise the ground must be marked as an area or multipolygon and have a highway that
    /// Street knows.
    /// </summary>
    private static bool IsPaved(Dictionary<string, string> tags) => tags.GetValueOrDefault("amenity") switch
    {
        "parking" => tags.GetValueOrDefault("parking") != "underground",
        "marketplace" or "bus_station" or "fuel" => true,
        _ => (tags.GetValueOrDefault("area") == "yes" || tags.GetValueOrDefault("type") == "multipolygon") && Street(tags.GetValueOrDefault("highway", "")) != null,
    };

    private static RegionUsage? Region(Dictionary<string, string> tags)
    {
        // Tested before the greens, so a park that is also natural=wood becomes Forest.
        if (tags.GetValueOrDefault("landuse") == "forest" || tags.GetValueOrDefault("natural") == "wood")
            return RegionUsage.Forest;
        if (tags.GetValueOrDefault("natural") is "beach" or "sand")
            return RegionUsage.Beach;
        var green = tags.GetValueOrDefault("leisure") is "park" or "garden" or "playground" or "pitch" or "golf_course" or "common" or "nature_reserve"
            || tags.GetValueOrDefault("landuse") is "grass" or "recreation_ground" or "village_green" or "cemetery" or "meadow" or "allotments" or "orchard" or "vineyard"
            || tags.GetValueOrDefault("natural") is "grassland" or "scrub" or "heath";
        return green ? RegionUsage.Park : null;
    }

    /// <summary>
    /// IsPaved asks this as well, so a value added here also turns closed areas of that highway
    /// into paved ground.
    /// </summary>
    private static SegmentUsage? Street(string highway) => highway switch
    {
        "motorway" or "motorway_link" => SegmentUsage.ControlledAccessHighway,
        "trunk" or "trunk_link" => SegmentUsage.Highway,
        "primary" or "primary_link" or "secondary" or "secondary_link" => SegmentUsage.ArterialRoad,
        "tertiary" or "tertiary_link" or "road" => SegmentUsage.Road,
        "residential" or "unclassified" or "living_street" or "service" or "pedestrian" => SegmentUsage.LocalRoad,
        "footway" or "path" or "cycleway" or "steps" or "track" or "bridleway" => SegmentUsage.Footpath,
        _ => null,
    };

    /// <summary>
    /// The first telling tag wins, and the amenity goes before the building: a cafe in a
    /// building=church is a Cafe. Amenities that the switch doesn't list go on to the later checks.
    /// </summary>
    private static StructureUsage Use(Dictionary<string, string> tags)
    {
        switch (tags.GetValueOrDefault("amenity"))
        {
            case "bar" or "pub" or "nightclub":
                return StructureUsage.Bar;
            case "bank":
                return StructureUsage.Bank;
            case "cafe":
                return StructureUsage.Cafe;
            case "restaurant" or "fast_food":
                return StructureUsage.Restaurant;
            case "theatre" or "cinema" or "arts_centre" or "community_centre":
                return StructureUsage.EventVenue;
            case "school" or "university" or "college" or "kindergarten":
                return StructureUsage.School;
            case "place_of_worship":
                return StructureUsage.Church;
        }

        if (ManMade(tags) is { } landmark)
            return landmark;
        if (tags.GetValueOrDefault("building") is "church" or "cathedral" or "chapel")
            return StructureUsage.Church;

        if (tags.GetValueOrDefault("tourism") is { } tourism)
            return tourism is "hotel" or "hostel" or "guest_house" ? StructureUsage.Lodging : StructureUsage.TouristDestination;
        if (tags.ContainsKey("shop") || tags.GetValueOrDefault("building") == "retail")
            return StructureUsage.Shopping;
        return tags.GetValueOrDefault("building") is "school" or "university" ? StructureUsage.School : StructureUsage.Unspecified;
    }

    /// <summary>How high the storeys make a house, or how high its kind mostly is.</summary>
    private static float Walls(Dictionary<string, string> tags)
    {
        // Missing, unreadable or zero storeys lead on to the guess by kind. The roof is added
        // once: 4 storeys make 4 * 3.1 + 1.2 = 13.6, while 300 would make 931.2 and are cut to
        // 900.
        if (Length(tags, "building:levels", 0) is var storeys and > 0)
            return Math.Min(storeys * StoreyHeight + RoofHeight, TallestBuilding);
        return tags.GetValueOrDefault("building") switch
        {
            "garage" or "garages" or "shed" or "hut" or "carport" or "greenhouse" => 3,
            "house" or "detached" or "semidetached_house" or "bungalow" or "farm" => 6.5f,
            "apartments" or "hotel" or "office" => 14,
            "church" or "cathedral" => 20,
            "industrial" or "warehouse" or "retail" => 8,
            _ => IsStately(tags) ? 14 : DefaultHeight,
        };
    }

    /// <summary>What is given as a house's height may be that of a tower on it. Few storeys may be high ones, though, as in a hall.</summary>
    private static bool IsOfTower(Dictionary<string, string> tags, float height, float walls) => height > 2 * walls
        && (IsStately(tags) || (Length(tags, "building:levels", 0) > 2 && !tags.ContainsKey("man_made") && tags["building"] != "tower"));

    private static bool IsStately(Dictionary<string, string> tags) =>
        tags.GetValueOrDefault("amenity") is "townhall" or "courthouse" || tags.GetValueOrDefault("building") is "townhall" or "castle" or "palace";

    /// <summary>
    /// A given height goes before the walls; a zero or unreadable one falls back to them. With 5
    /// storeys and a min_level of 2 the result is 6.2 to 16.7.
    /// </summary>
    private static (float Low, float High) Heights(Dictionary<string, string> tags, float walls)
    {
        var high = Length(tags, "height", 0);
        high = Math.Min(high > 0 ? high : walls, TallestBuilding);
        var low = Length(tags, "min_height", Length(tags, "building:min_level", 0) * StoreyHeight);
        // Keeps the bottom below the top: one that reaches or passes it drops to 0.
        return (low < high ? low : 0, high);
    }

    /// <summary>A length such as "12", "12.5 m" or "12,5"; other units and words give the default.</summary>
    private static float Length(Dictionary<string, string> tags, string key, float otherwise)
    {
        if (!tags.TryGetValue(key, out var text))
            return otherwise;
        // Of "12 cm" this leaves "12 c", which doesn't parse, so centimetres aren't taken for
        // metres.
        text = text.Trim().TrimEnd('m', ' ').Replace(',', '.');
        // TryParse also accepts "NaN" and "Infinity", hence the test for finite numbers. A 0
        // passes as a value, so callers that need more than that check it themselves.
        return float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) && float.IsFinite(value) && value >= 0
            ? value
            : otherwise;
    }
}
