/*
 * Checks how a tile's features are turned into drawable parts, told apart here by the names of
 * their materials. Most tests pass the small made-up town through a new TileDresser and look at
 * the meshes or material names that come out. One test asks FreeGround directly whether a spot has
 * room.
 */
namespace Ashmere.Client.Tests.Map;

using System.Numerics;
using Ashmere.Map.Data;
using Ashmere.Map.Features;

public sealed class TileDresserTests
{
    private static readonly MapTile s_tile = new(IFeatureSource.Zoom, 34567, 21987);

    private readonly DetailStyle _style = new()
    {
        Solids = new("Solids"), Trees = new("Trees"), Plots = new("Plots"), Flood = new("Flood"), Ripples = new("Ripples"), Marks = new("Marks"),
        Lamps = new("Lamps"), Lamplight = new("Light"),
    };

    [Fact]
    public void The_same_place_looks_the_same_at_every_visit()
    {
        (Vector2 Middle, FeaturePart[] Parts)[] first = Dress(Town()), second = Dress(Town());
        Assert.Equal(first.Length, second.Length);
        for (var i = 0; i < first.Length; i++)
        {
            Assert.Equal(first[i].Middle, second[i].Middle);
            // Both towns are built afresh, so equal vertices mean that placement depends on the
            // input and not on a random seed or on shared state.
            Assert.Equal(first[i].Parts.Select(p => p.Mesh.Vertices), second[i].Parts.Select(p => p.Mesh.Vertices));
        }
    }

    [Fact]
    public void Streets_have_lamps_and_trees_and_houses_have_gardens()
    {
        string[] inks = [.. Dress(Town()).SelectMany(d => d.Parts).Select(p => p.Material!.Name).Distinct()];
        Assert.All(["Solids", "Trees", "Plots", "Lamps", "Light", "Marks", "Ripples"], ink => Assert.Contains(ink, inks));
        Assert.Empty(Dress([]));
    }

    [Fact]
    public void Nothing_grows_on_a_square()
    {
        var square = new FeatureRecord
        {
            PlaceId = "square", Kind = FeatureKind.Region, Usage = (byte)RegionUsage.Paved, Points = [new(-20, -20), new(400, -20), new(400, 400), new(-20, 400)]
        };
        string[] inks = [.. Dress([square]).SelectMany(d => d.Parts).Select(p => p.Material!.Name).Distinct()];
        // Marks prove that the square was dressed at all, so the missing trees are not just an
        // empty result.
        Assert.Contains("Marks", inks);
        Assert.DoesNotContain("Trees", inks);
    }

    [Fact]
    public void What_has_no_ink_is_left_out()
    {
        // xUnit makes a new test object for each test, so this change to the style reaches no
        // other test.
        _style.Lamplight = null;
        Assert.DoesNotContain(Dress(Town()).SelectMany(d => d.Parts), p => p.Material!.Name == "Light");
    }

    [Fact]
    public void Only_what_owns_a_place_may_stand_in_the_way()
    {
        var town = Town();
        var ground = new FreeGround(town);
        // The street's line lies at y 100, so this spot is 4 away from it and the next one 6. The
        // third house spans x 120 to 132 and ends at y 150, so (122, 151) is only 1 from its wall,
        // while (150, 200) lies 50 from both the houses and the lake.
        Assert.False(ground.IsFree(new(200, 104), 0.9f));
        Assert.True(ground.IsFree(new(200, 106), 0.9f, town[0]));
        Assert.False(ground.IsFree(new(122, 151), 1));
        Assert.True(ground.IsFree(new(150, 200), 5));
    }

    /// <summary>
    /// The street comes first because a test passes town[0] as the owner of a place.
    /// </summary>
    private static FeatureRecord[] Town() =>
    [
        new() { PlaceId = "street", Kind = FeatureKind.Segment, Usage = (byte)SegmentUsage.Highway, Name = "Long Lane", Points = [new(0, 100), new(380, 100)] },
        .. Enumerable.Range(0, 9).Select(i => new FeatureRecord
        {
            PlaceId = "house " + i, Kind = FeatureKind.ExtrudedStructure, Height = 7, Points = [new(i * 40, 140), new(i * 40 + 12, 140), new(i * 40 + 12, 150), new(i * 40, 150)],
        }),
        new() { PlaceId = "lake", Kind = FeatureKind.AreaWater, Points = [new(50, 250), new(300, 250), new(300, 350), new(50, 350)] },
    ];

    private (Vector2 Middle, FeaturePart[] Parts)[] Dress(FeatureRecord[] town) => [.. new TileDresser(s_tile, town, 380).Dress(_style)];
}
