/*
 * Chooses by the type of the style how a feature becomes meshes, and pairs each mesh with its
 * material. Build leaves the geometry to FeatureMesher and sets only widths, heights and colours.
 * A region can give two parts, one or none, the other known styles one.
 */
using System.Numerics;
using Korvane.Engine;

namespace Ashmere.Map.Features;

/// <summary>What a feature's object shows: one mesh for each material.</summary>
public readonly record struct FeaturePart(Mesh Mesh, Material? Material);

/// <summary>Turns a feature and its style into meshes.</summary>
public static class FeatureBuilder
{
    /// <summary>
    /// Added on each side: water 10 wide gets a shore band of 16.
    /// </summary>
    private const float ShoreWidth = 3;
    private static readonly Color s_curb = new(0.78f, 0.78f, 0.72f), s_shore = new(0.86f, 0.94f, 0.9f);

    public static FeaturePart[] Build(MapFeature feature, FeatureStyle style)
    {
        FeatureRecord shape = feature.Shape;
        switch (style)
        {
            case ExtrudedStructureStyle building:
                return [Part(shape, FeatureMesher.Building(shape, building), building.WallMaterial)];
            case LineWaterStyle water:
                // The feature's own width goes first; the style's fills in when it is zero or
                // less.
                float width = shape.Width > 0 ? shape.Width : water.Width;
                // The shore is a paler band under the water, as wide on both sides.
                return [Part(shape, [.. FeatureMesher.Band(shape.Points, width + 2 * ShoreWidth, FeatureMesher.WaterLevel - 0.04f, s_shore),
                    .. FeatureMesher.Band(shape.Points, width, FeatureMesher.WaterLevel)], water.Material)];
            // Has to stand before the general street case, which would match footpaths too.
            case SegmentStyle street when feature.Usage == (byte)SegmentUsage.Footpath:
                return [Part(shape, FeatureMesher.Band(shape.Points, street.Width, FeatureMesher.PathLevel), street.Material)];
            case SegmentStyle street:
                return [Part(shape, FeatureMesher.Street(shape.Points, street.Width, s_curb), street.Material)];
            case RegionStyle region:
                var parts = new List<FeaturePart>();
                float level = feature.Kind == FeatureKind.AreaWater ? FeatureMesher.WaterLevel : FeatureMesher.RegionLevel;
                if (region.Fill)
                    parts.Add(Part(shape, FeatureMesher.Area(shape, level), region.FillMaterial));
                if (region is { Outline: true, OutlineStyle: { } line })
                {
                    // Repeats the first point to close the line. Only ring 0 is outlined.
                    Vector2[] ring = [.. shape.Ring(0), shape.Points[0]];
                    // Slightly lower than the fill, so the two don't lie in the same plane and
                    // flicker.
                    parts.Add(Part(shape, FeatureMesher.Band(ring, line.Width, level - 0.03f), line.Material));
                }

                return [.. parts];
            // An unknown style, or null, shows nothing.
            default:
                return [];
        }
    }

    private static FeaturePart Part(FeatureRecord shape, MeshVertex[] vertices, Material? material) =>
        new(new Mesh(shape.PlaceId, vertices), material);
}
