namespace Ashmere.Client.Tests.Map;

using Ashmere.Map;
using Ashmere.Map.Features;

public sealed class MapStyleTests
{
    private readonly ExtrudedStructureStyle _house = new(), _school = new() { WallMaterial = new("Brick"), RoofMaterial = new("Slate") };
    private readonly MapFeatureStyleDefinitions _styles;

    public MapStyleTests()
    {
        _styles = new()
        {
            LineWaterStyleDefinition = new() { Width = 8 },
            RegionStyleDefinitions = { [RegionUsage.Unspecified] = new() },
            SegmentStyleDefinitions = { [SegmentUsage.Unspecified] = new() },
            ExtrudedStructureStyleDefinitions = { [StructureUsage.Unspecified] = _house, [StructureUsage.School] = _school },
            ModeledStructureStyleDefinitions = { [StructureUsage.Unspecified] = new() },
        };
        _styles.Initialize();
    }

    [Fact]
    public void A_use_without_a_style_of_its_own_looks_like_all_others()
    {
        Assert.Same(_school, Dress(StructureUsage.School).Style);
        Assert.Same(_house, Dress(StructureUsage.Cafe).Style);
        var options = _styles.GetOptions();
        Assert.Same(_house, options[FeatureKind.ExtrudedStructure]);
        Assert.True(options.ContainsKey(FeatureKind.LineWater));
        Assert.False(options.ContainsKey(FeatureKind.AreaWater));
    }

    [Fact]
    public void Roofs_may_have_a_colour_of_their_own()
    {
        var school = Dress(StructureUsage.School);
        var parts = FeatureBuilder.Build(school.Feature, school.Style);
        Assert.Equal(["Brick", "Slate"], parts.Where(p => !p.Decor).Select(p => p.Material!.Name));
        Assert.Equal((0, 5), (parts[0].Mesh.Min.Y, parts[0].Mesh.Max.Y));
        Assert.InRange(parts[1].Mesh.Min.Y, 2.7f, 4);
        Assert.Equal(5, parts[1].Mesh.Max.Y);
    }

    private FeatureCreation Dress(StructureUsage usage)
    {
        var record = new FeatureRecord
        {
            PlaceId = "7", Kind = FeatureKind.ExtrudedStructure, Usage = (byte)usage, Height = 5, Points = [new(0, 0), new(9, 0), new(9, 9), new(0, 9)]
        };
        var creation = new FeatureCreation(new MapFeature(record, 0), new RegionStyle());
        _styles.ApplyTo(creation);
        return creation;
    }
}
