namespace Ashmere.Content.Tests.Shapes;

using System.Numerics;
using Ashmere.Content.Shapes;

public sealed class MeshBuilderTests
{
    public static TheoryData<string, Action<MeshBuilder>> Solids => new()
    {
        { "box", mesh => mesh.Box(Vector3.Zero, new(1, 2, 3), Color.White, taper: 0.5f) },
        { "loft", mesh => mesh.Loft(7, Color.White, new Ring(-1, 0.5f), new Ring(0, 1, 0.6f), new Ring(1, 0.2f)) },
        { "limb", mesh => mesh.Limb(new(0, -1, 0), new(0, 1, 0), 0.3f, 0.1f, Color.White) },
        { "ball", mesh => mesh.Ball(Vector3.Zero, new Vector3(1, 0.5f, 2), Color.White) },
        { "turned part", mesh => mesh.Add(mesh.Part().Box(Vector3.Zero, Vector3.One, Color.White), yaw: 40, pitch: 30, roll: 20, scale: 2) },
    };

    [Theory]
    [MemberData(nameof(Solids))]
    public void A_solid_is_closed_and_seen_from_outside(string name, Action<MeshBuilder> build)
    {
        var mesh = new MeshBuilder();
        build(mesh);
        var corners = mesh.ToVertices();
        var edges = new Dictionary<(Vector3, Vector3), int>();
        for (var i = 0; i < corners.Length; i += 3)
        {
            (var a, var b, var c) = (Round(corners[i]), Round(corners[i + 1]), Round(corners[i + 2]));
            // Clockwise from outside, which in left-handed space is where the cross product points.
            var outwards = Vector3.Cross(b - a, c - a);
            Assert.True(Vector3.Dot(outwards, corners[i].Normal) > 0, $"{name}: a normal points the other way than its corners say");
            Assert.True(Vector3.Dot(outwards, a + b + c) > 0, $"{name}: a face looks inwards");
            foreach ((var from, var to) in new[] { (a, b), (b, c), (c, a) })
            {
                edges[(from, to)] = edges.GetValueOrDefault((from, to)) + 1;
                edges[(to, from)] = edges.GetValueOrDefault((to, from)) - 1;
            }
        }

        // Each edge is shared by two faces that run along it in opposite directions.
        Assert.All(edges, edge => Assert.Equal(0, edge.Value));

        static Vector3 Round(MeshVertex corner) => new(MathF.Round(corner.Position.X, 3), MathF.Round(corner.Position.Y, 3), MathF.Round(corner.Position.Z, 3));
    }

    [Fact]
    public void A_bent_tube_keeps_its_thickness()
    {
        var corners = new MeshBuilder()
            .Tube(6, Color.White, new(Vector3.Zero, 0.1f), new(new(0, 1, 0), 0.1f), new(new(1, 1, 0), 0.1f), new(new(1, 1, 1), 0.1f))
            .ToVertices();
        Assert.All(corners, corner => Assert.True(float.IsFinite(corner.Position.X + corner.Normal.X)));
        Assert.Contains(corners, corner => corner.Position.Z < -0.05f);
        Assert.Contains(corners, corner => corner.Position.Y > 1.05f);
    }

    [Fact]
    public void A_notch_stays_open()
    {
        Vector2[] arrow = [new(-1, -1), new(0, 0), new(1, -1), new(0, 2)];
        for (var first = 0; first < arrow.Length; first++)
        {
            var triangles = new MeshBuilder().Ground(Color.White, 0, [.. arrow[first..], .. arrow[..first]]).ToVertices().Chunk(3);
            // One that covered the notch would be seen from below.
            Assert.All(triangles, corners => Assert.True(Vector3.Cross(corners[1].Position - corners[0].Position, corners[2].Position - corners[0].Position).Y > 0));
        }
    }
}
