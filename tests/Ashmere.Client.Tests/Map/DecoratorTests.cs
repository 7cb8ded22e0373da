/*
 * Checks that decorations of houses and trees of parks depend on the feature's id and not on
 * chance or earlier calls. The constructor builds a decorator whose sets leave nothing out, with
 * one tiny and one large mesh. Decorate passes fresh collections to it: vertices of small meshes
 * are gathered in a list, and large ones are counted as instances by object. The forest decorator
 * sits on the same scene object and is initialized anew for each park.
 */
namespace Ashmere.Client.Tests.Map;

using System.Numerics;
using Ashmere.Map;
using Ashmere.Map.Decorators;
using Ashmere.Map.Features;

public sealed class DecoratorTests
{
    /// <summary>
    /// A rectangle turned off the axes: the sides (40, 10) and (-10, 40) have a dot product of 0.
    /// So it has right-angled corners but no side that looks like a tile's edge.
    /// </summary>
    private static readonly Vector2[] s_slanted = [new(0, 0), new(40, 10), new(30, 50), new(-10, 40)];
    private readonly ExtrudedStructureDecorator _decorator;

    public DecoratorTests()
    {
        SceneObject Clump(int triangles)
        {
            var clump = new SceneObject("Clump");
            // Three vertices for each triangle. Only the first triangle gets an extent, one unit
            // high; the others stay at the origin and merely add to the count.
            var corners = new MeshVertex[3 * triangles];
            corners[1].Position.Z = corners[2].Position.Y = 1;
            clump.Add(new MeshView { Mesh = new Mesh("Clump", corners) });
            return clump;
        }

        // Everything that can be decorated is.
        ExtrudedStructureDecorator.DecoSet Always(SceneObject clump) => new() { NoDecoWeight = 0, DecoCooloffMeters = 0, Elements = [clump] };
        // The clump with one triangle ends up among the small vertices, the one with 40 among the
        // large instances.
        _decorator = new World().ActiveScene.Add("Map").Add(new ExtrudedStructureDecorator { WallGroundDecay = Always(Clump(1)), GroundCorner90Deg = Always(Clump(40)) });
    }

    [Fact]
    public void A_house_is_dressed_the_same_way_at_every_visit()
    {
        (var small, var large) = Decorate("house 7", s_slanted);
        Assert.NotEmpty(small);
        Assert.All(small, v => Assert.InRange(v.Position.Y, 0, 4));
        Assert.Equal(4, Assert.Single(large).Value.Count); // one at each right-angled corner
        // The same id repeats the result exactly, and another id on the same outline changes it.
        Assert.Equal(small, Decorate("house 7", s_slanted).Small);
        Assert.NotEqual(small, Decorate("house 8", s_slanted).Small);
    }

    [Fact]
    public void Cuts_along_the_tiles_edges_are_no_walls()
    {
        (var small, var large) = Decorate("house", [new(0, 0), new(40, 0), new(40, 30), new(0, 30)]);
        // This outline has four right angles too, but its sides run along the axes and count as
        // cuts, so neither walls nor corners are dressed.
        Assert.Empty(small);
        Assert.Empty(large);
    }

    [Fact]
    public void A_park_has_the_same_trees_at_every_visit_whatever_was_planted_before()
    {
        // The holder is not kept: creating it is enough for the forest to find its trees.
        _ = new MapAssetHolder { Trees = [new("Oak"), new("Fir"), new("Birch")] };
        var forest = _decorator.Owner.Add<ForestDecorator>();
        var first = Plant("park", 4);
        // With three kinds of tree the fourth is of the first kind again.
        Assert.Equal(first[0].Name, first[3].Name); // in turn
        Assert.Equal(3, first.Select(t => t.Name).Distinct().Count());
        // Another park in between would shift the turns and sizes if they came from a shared
        // sequence.
        Plant("wood", 2);
        Assert.Equal(first, Plant("park", 4));

        (string Name, Quaternion Turn, Vector3 Size)[] Plant(string id, int count)
        {
            // Initialize starts the sequence of the id afresh, and CreateTree takes its next tree,
            // so it must run once before the trees are made.
            forest.Initialize(new SceneObject(id), new MapFeature(new FeatureRecord { PlaceId = id, Kind = FeatureKind.Region, Points = s_slanted }, 0));
            return [.. Enumerable.Range(0, count).Select(_ => forest.CreateTree(default)).Select(t => (t.Name, t.Transform.LocalRotation, t.Transform.LocalScale))];
        }
    }

    private (List<MeshVertex> Small, Dictionary<SceneObject, List<ExtrudedStructureDecorator.GeometryInstantiated>> Large) Decorate(string id, Vector2[] outline)
    {
        // New collections at each call, as Decorate adds to what it is given and two results must
        // not mix.
        var small = new List<MeshVertex>();
        var large = new Dictionary<SceneObject, List<ExtrudedStructureDecorator.GeometryInstantiated>>();
        var house = new MapFeature(new FeatureRecord { PlaceId = id, Kind = FeatureKind.ExtrudedStructure, Points = outline, Height = 9 }, 0);
        _decorator.Decorate(small, house, large, 1);
        return (small, large);
    }
}
