namespace Ashmere.Map.Features;

/// <summary>What a feature's object shows: one mesh for each material and layer of the ground.</summary>
public readonly record struct FeaturePart(Mesh Mesh, Material? Material, int GroundOrder)
{
    /// <summary>A small thing, drawn only near the player.</summary>
    public bool Decor { get; init; }

    public bool CastsShadow { get; init; } = true;
}

/// <summary>Turns a feature and its style into meshes.</summary>
public static class FeatureBuilder
{
    private const float ShoreWidth = 3, CurbWidth = 0.9f, StreetEnd = 4;

    /// <summary>In square metres: so small a green may lie on a square.</summary>
    private const float SmallGreen = 2000;

    // What lies flat is painted in this order. All curbs lie under all streets, so none cuts through a crossing.
    private const int Region = 10, Paving = 18, Bed = 19, Shore = 20, Water = 21, Outline = 22, Path = 30, Curb = 40, Street = 41;

    private static readonly Color s_curb = new(0.78f, 0.85f, 0.83f), s_shore = new(0.9f, 0.97f, 0.95f);

    public static FeaturePart[] Build(MapFeature feature, FeatureStyle style)
    {
        var shape = feature.Shape;
        switch (style)
        {
            case ExtrudedStructureStyle building:
                return Building(shape, building);
            case LineWaterStyle water:
                var width = shape.Width > 0 ? shape.Width : water.Width;
                return
                [
                    Part(shape, FeatureMesher.Band(shape.Points, width + 2 * ShoreWidth, s_shore), water.Material, Shore),
                    Part(shape, FeatureMesher.Band(shape.Points, width), water.Material, Water),
                ];
            case SegmentStyle path when feature.Usage is (byte)SegmentUsage.Footpath or (byte)SegmentUsage.Rail or (byte)SegmentUsage.Ferry:
                return [Part(shape, FeatureMesher.Band(shape.Points, path.Width), path.Material, Path)];
            case SegmentStyle street:
                return
                [
                    Part(shape, FeatureMesher.Band(shape.Points, street.Width + 2 * CurbWidth, s_curb, StreetEnd + CurbWidth), street.Material, Curb),
                    Part(shape, FeatureMesher.Band(shape.Points, street.Width, beyond: StreetEnd), street.Material, Street + RankOf(feature.Usage)),
                ];
            case RegionStyle region:
                var parts = new List<FeaturePart>();
                if (region.Fill)
                    parts.Add(Part(shape, FeatureMesher.Area(shape), region.FillMaterial, feature.Kind == FeatureKind.AreaWater ? Water : OrderOf(feature)));
                if (region is { Outline: true, OutlineStyle: { } line })
                    parts.Add(Part(shape, FeatureMesher.Band([.. shape.Ring(0), shape.Points[0]], line.Width), line.Material, Outline));
                return [.. parts];
            default:
                return [];
        }
    }

    /// <summary>Neither floods nor patches of grass lie on what is paved.</summary>
    private static int OrderOf(MapFeature region) => region.Usage == (byte)RegionUsage.Paved ? Paving
        : MathF.Abs(Triangulator.SignedArea(region.Shape.Ring(0))) < SmallGreen ? Bed : Region;

    /// <summary>A greater street leads on over a smaller one.</summary>
    private static int RankOf(byte usage) => (SegmentUsage)usage switch
    {
        SegmentUsage.ArterialRoad or SegmentUsage.Highway or SegmentUsage.ControlledAccessHighway => 2,
        SegmentUsage.Road => 1,
        _ => 0,
    };

    private static FeaturePart[] Building(FeatureRecord shape, ExtrudedStructureStyle style)
    {
        if (Landmark.Is(shape))
            return [Part(shape, Landmark.Build(shape), style.WallMaterial, 0)];
        var houses = shape.Parts.Length == 0 ? [new House(shape, style)] : Array.ConvertAll(shape.Parts, part => new House(part, style, shape));
        MeshVertex[] body = All(house => house.Body()), top = All(house => house.OnRoof()), windows = style.WindowMaterial == null ? [] : All(house => house.Windows());
        var parts = new List<FeaturePart>();
        if (style.RoofMaterial == null)
            parts.Add(Part(shape, body, style.WallMaterial, 0));
        else
            parts.AddRange(body.GroupBy(v => v.Normal.Y > 0.1f).Select(side => Part(shape, [.. side], side.Key ? style.RoofMaterial : style.WallMaterial, 0)));
        if (top.Length > 0)
            parts.Add(Part(shape, top, style.WallMaterial, 0) with { Decor = true, CastsShadow = false });
        if (windows.Length > 0)
            parts.Add(Part(shape, windows, style.WindowMaterial, 0) with { CastsShadow = false });
        if (style.WindowLightMaterial != null && All(house => house.LightBelowWindows) is { Length: > 0 } light)
            parts.Add(Part(shape, light, style.WindowLightMaterial, 0) with { Decor = true, CastsShadow = false });
        return [.. parts];

        MeshVertex[] All(Func<House, MeshVertex[]> build) => houses.Length == 1 ? build(houses[0]) : [.. houses.SelectMany(build)];
    }

    private static FeaturePart Part(FeatureRecord shape, MeshVertex[] vertices, Material? material, int groundOrder) =>
        new(new Mesh(shape.PlaceId, vertices), material, groundOrder);
}
