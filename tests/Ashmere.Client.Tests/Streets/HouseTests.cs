/*
 * Builds houses, roofs and landmarks from two small outlines and checks their meshes by vertex
 * positions and normals. Ids are plain numbers turned into text, so a run over many ids gives a
 * repeatable sample of different houses. Record makes the feature that is built, and RoofOf
 * predicts the roof of such a feature, so that a test can leave out ruins.
 */
namespace Ashmere.Client.Tests.Map;

using System.Numerics;
using Ashmere.Map.Features;
using Korvane.Sdk.Math;

public sealed class HouseTests
{
    private static readonly Vector2[] s_box = [new(0, 0), new(12, 0), new(12, 8), new(0, 8)];
    /// <summary>
    /// An L-shaped outline, unlike the box, which is convex.
    /// </summary>
    private static readonly Vector2[] s_corner = [new(0, 0), new(30, 0), new(30, 12), new(14, 12), new(14, 40), new(0, 40)];

    [Fact]
    public void Every_house_is_as_high_as_outside_and_stays_within_its_walls()
    {
        for (var i = 0; i < 200; i++)
        {
            // Even numbers take the box and odd ones the corner, with heights from 4 to 23.
            var outside = Record(i % 2 == 0 ? s_box : s_corner, i, 4 + i % 20);
            (var low, var high) = outside.Box();
            var house = new House(outside, new()).Body();
            Assert.InRange(house.Max(v => v.Position.Y), outside.Height * 0.54f, outside.Height + 0.001f);
            // The outline lies flat in the mesh: its Y becomes Z, while the mesh's Y is the
            // height.
            Assert.All(house, v => Assert.True(v.Position.X >= low.X - 0.01f && v.Position.X <= high.X + 0.01f && v.Position.Z >= low.Y - 0.01f && v.Position.Z <= high.Y + 0.01f));
        }
    }

    [Fact]
    public void Roofs_depend_on_the_outline_and_the_height()
    {
        // Outline, height and seed each decide: the same box at height 8 has a gable with seed 1
        // and is a ruin with seed 13.
        Assert.Equal(RoofKind.Gable, new Roof(Record(s_box, 1, 8), 8, 1).Kind);
        Assert.Equal(RoofKind.Mansard, new Roof(Record(s_corner, 1, 8), 8, 1).Kind);
        Assert.Equal(RoofKind.Flat, new Roof(Record(s_box, 1, 30), 30, 1).Kind);
        Assert.Equal(RoofKind.Ruin, new Roof(Record(s_box, 1, 8), 8, 13).Kind);
    }

    [Fact]
    public void Roofs_are_seen_from_above_and_walls_from_outside()
    {
        // The outline runs both ways round, because normals that follow the order of its points
        // would turn inwards for one of them.
        foreach (var outline in (Vector2[][])[s_box, [.. s_box.Reverse()]])
        {
            for (var i = 0; i < 40; i++)
            {
                if (RoofOf(outline, i).Kind == RoofKind.Ruin)
                    continue;
                // A face passes if it looks upwards or if its normal points away from (6, 4), the
                // middle of the box. That second test holds for walls only because the box is
                // convex, so the corner can't be used here.
                Assert.All(new House(Record(outline, i, 8), new()).Body(), v => Assert.True(v.Normal.Y > 0.1f
                    || Vector2.Dot(new(v.Normal.X, v.Normal.Z), new Vector2(v.Position.X, v.Position.Z) - new Vector2(6, 4)) > 0));
            }
        }
    }

    [Fact]
    public void Windows_are_lit_in_some_houses()
    {
        var lit = Enumerable.Range(0, 200).Count(i => new House(Record(s_corner, i, 12), new()).Windows().Length > 0);
        // That is 30 to 70 percent of the 200 houses.
        Assert.InRange(lit, 60, 140);
    }

    [Fact]
    public void Landmarks_tower_over_the_houses()
    {
        for (var usage = StructureUsage.Church; usage <= StructureUsage.Gasometer; usage++)
        {
            var record = new FeatureRecord { PlaceId = "1", Kind = FeatureKind.ExtrudedStructure, Usage = (byte)usage, Height = 18, Points = s_box };
            var mesh = Landmark.Build(record);
            Assert.InRange(mesh.Max(v => v.Position.Y), 15, 50);
            Assert.InRange(mesh.Min(v => v.Position.Y), -0.5f, 0.01f);
        }
    }

    /// <summary>
    /// The seed is the hash of the same text that Record uses as PlaceId. If it differed from the
    /// seed a House takes, the wrong houses would be skipped as ruins.
    /// </summary>
    private static Roof RoofOf(Vector2[] outline, int id) =>
        new(Record(outline, id, 8), 8, (uint)Text(id).GetFnv1aHashCode());

    private static string Text(int id) => id.ToString(System.Globalization.CultureInfo.InvariantCulture);

    private static FeatureRecord Record(Vector2[] outline, int id, float height) =>
        new() { PlaceId = Text(id), Kind = FeatureKind.ExtrudedStructure, Height = height, Points = outline };
}
