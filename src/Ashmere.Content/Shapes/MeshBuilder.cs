using System.Numerics;
using Korvane.Engine;

namespace Ashmere.Content.Shapes;

/// <summary>
/// Plain solids put together into one mesh. Every solid turns its faces outwards by itself, so a recipe never thinks of
/// the order of corners. Left-handed: x right, y up, z ahead; metres and degrees.
/// </summary>
public sealed class MeshBuilder
{
    private const float Hand = 0.1f;

    private readonly List<MeshVertex> _vertices = [];
    private int _faces;

    /// <summary>Faces differ in brightness by up to this share, as hand-cut blocks do.</summary>
    public float Grain { get; init; } = 0.06f;

    /// <summary>For shadows and for far away: fewer sides, and nothing smaller than a hand.</summary>
    public bool Coarse { get; init; }

    /// <summary>From 0 to 1: how much of its own colour a face shows in the dark.</summary>
    public float Glow { get; set; }

    /// <summary>What moves the solids that follow.</summary>
    public Joint Joint { get; set; }

    public Mesh ToMesh(string name) => new(name, [.. _vertices]);

    public SceneObject ToObject(string name)
    {
        var thing = new SceneObject(name);
        thing.Add(new MeshView { Mesh = ToMesh(name) });
        return thing;
    }

    public MeshVertex[] ToVertices() => [.. _vertices];

    /// <summary>A flat face, seen from the side that lies away from the given point.</summary>
    public MeshBuilder Face(Vector3 inside, Color ink, params ReadOnlySpan<Vector3> corners)
    {
        Vector3 normal = Normal(corners);
        if (normal == Vector3.Zero)
            return this;
        bool turned = Vector3.Dot(normal, corners[0] - inside) < 0;
        uint color = Shade(ink);
        for (int i = 2; i < corners.Length; i++)
            Triangle(corners[0], corners[turned ? i : i - 1], corners[turned ? i - 1 : i], turned ? -normal : normal, color);
        return this;
    }

    /// <summary>A thin flat face that is seen from both sides.</summary>
    public MeshBuilder Sheet(Color ink, params ReadOnlySpan<Vector3> corners)
    {
        Vector3 normal = Normal(corners);
        Face(corners[0] - normal, ink, corners);
        return Face(corners[0] + normal, ink, corners);
    }

    /// <summary>A flat shape on the ground, seen from above.</summary>
    public MeshBuilder Ground(Color ink, float height, params ReadOnlySpan<Vector2> corners)
    {
        Span<Vector3> raised = stackalloc Vector3[corners.Length];
        for (int i = 0; i < corners.Length; i++)
            raised[i] = new Vector3(corners[i].X, height, corners[i].Y);
        return Face(raised[0] - Vector3.UnitY, ink, raised);
    }

    /// <param name="taper">How wide the top is, compared with the foot.</param>
    public MeshBuilder Box(Vector3 middle, Vector3 size, Color ink, float taper = 1, Color? top = null)
    {
        if (Coarse && MathF.Max(size.X, MathF.Max(size.Y, size.Z)) < Hand)
            return this;
        Vector3 half = size / 2;
        Span<Vector3> c = stackalloc Vector3[8];
        for (int i = 0; i < 8; i++)
        {
            bool up = (i & 4) != 0;
            float narrow = up ? taper : 1;
            c[i] = middle + new Vector3(((i & 1) != 0 ? half.X : -half.X) * narrow, up ? half.Y : -half.Y, ((i & 2) != 0 ? half.Z : -half.Z) * narrow);
        }

        Face(middle, ink, c[0], c[1], c[5], c[4]);
        Face(middle, ink, c[2], c[3], c[7], c[6]);
        Face(middle, ink, c[0], c[2], c[6], c[4]);
        Face(middle, ink, c[1], c[3], c[7], c[5]);
        Face(middle, ink, c[0], c[1], c[3], c[2]);
        return Face(middle, top ?? ink, c[4], c[5], c[7], c[6]);
    }

    /// <summary>A skin over rings that lie above one another, closed at both ends.</summary>
    public MeshBuilder Loft(int sides, Color ink, params ReadOnlySpan<Ring> rings)
    {
        sides = Sides(sides);
        Joint own = Joint;
        Span<Vector3> rim = stackalloc Vector3[sides];
        for (int r = 0; r < rings.Length; r++)
        {
            Ring ring = rings[r];
            if (r + 1 < rings.Length)
            {
                Ring next = rings[r + 1];
                Vector3 middle = (ring.Middle + next.Middle) / 2;
                for (int i = 0; i < sides; i++)
                {
                    Quad(middle, Shade(ring.Ink ?? ink), Corner(ring, i), Corner(ring, i + 1), Corner(next, i + 1), Corner(next, i),
                        ring.Joint ?? own, next.Joint ?? own);
                }
            }

            if (r == 0 || r == rings.Length - 1)
            {
                Joint = ring.Joint ?? own;
                for (int i = 0; i < sides; i++)
                    rim[i] = Corner(ring, i);
                Face(rings[r == 0 ? 1 : r - 1].Middle, ring.Ink ?? ink, rim);
                Joint = own;
            }
        }

        return this;

        Vector3 Corner(Ring ring, int i)
        {
            (float sin, float cos) = MathF.SinCos((i + 0.5f) / sides * MathF.Tau);
            return ring.Middle + new Vector3(sin * ring.Width, 0, cos * ring.Depth);
        }
    }

    /// <summary>A straight rod from one point to another, thicker or thinner at its end.</summary>
    public MeshBuilder Limb(Vector3 from, Vector3 to, float thickness, float endThickness, Color ink, int sides = 6) =>
        Tube(sides, ink, new Knot(from, thickness), new Knot(to, endThickness));

    /// <summary>A skin along a line that may bend, closed at both ends: arms, legs, branches, ropes.</summary>
    public MeshBuilder Tube(int sides, Color ink, params ReadOnlySpan<Knot> knots)
    {
        if (Coarse && knots[0].Radius < Hand / 4)
            return this;
        sides = Sides(sides);
        Span<Vector3> rim = stackalloc Vector3[sides], last = stackalloc Vector3[sides];
        Joint own = Joint;
        Vector3 start = Vector3.Normalize(knots[1].At - knots[0].At);
        Vector3 across = Vector3.Cross(MathF.Abs(start.Y) > 0.9f ? Vector3.UnitZ : Vector3.UnitY, start);
        for (int k = 0; k < knots.Length; k++)
        {
            Knot knot = knots[k];
            Vector3 along = Vector3.Normalize(knots[Math.Min(k + 1, knots.Length - 1)].At - knots[Math.Max(k - 1, 0)].At);
            // Each rim follows the one before it, so that the skin never twists.
            across = Vector3.Normalize(across - along * Vector3.Dot(across, along));
            Vector3 aside = Vector3.Cross(along, across);
            for (int i = 0; i < sides; i++)
            {
                (float sin, float cos) = MathF.SinCos(i * MathF.Tau / sides);
                rim[i] = knot.At + (across * cos + aside * sin) * knot.Radius;
            }

            if (k > 0)
            {
                Knot before = knots[k - 1];
                for (int i = 0; i < sides; i++)
                {
                    int next = (i + 1) % sides;
                    Quad((before.At + knot.At) / 2, Shade(before.Ink ?? ink), last[i], last[next], rim[next], rim[i], before.Joint ?? own, knot.Joint ?? own);
                }
            }

            if (k == 0 || k == knots.Length - 1)
            {
                Joint = knot.Joint ?? own;
                Face(knots[k == 0 ? 1 : k - 1].At, knots[Math.Max(k - 1, 0)].Ink ?? ink, rim);
                Joint = own;
            }

            rim.CopyTo(last);
        }

        return this;
    }

    public MeshBuilder Ball(Vector3 middle, Vector3 radii, Color ink, int sides = 7, int levels = 5, float turn = 0)
    {
        sides = Sides(sides);
        levels = Coarse ? 3 : levels;
        for (int level = 0; level < levels; level++)
        {
            for (int i = 0; i < sides; i++)
                Quad(middle, Shade(ink), Point(i, level), Point(i + 1, level), Point(i + 1, level + 1), Point(i, level + 1), Joint, Joint);
        }

        return this;

        Vector3 Point(int i, int level)
        {
            (float sin, float cos) = MathF.SinCos(i * MathF.Tau / sides + turn);
            (float ring, float height) = MathF.SinCos(level * MathF.PI / levels);
            // All corners at a pole are one.
            ring = level % levels == 0 ? 0 : ring;
            return middle + radii * new Vector3(ring * sin, height, ring * cos);
        }
    }

    public MeshBuilder Ball(Vector3 middle, float radius, Color ink, int sides = 7, int levels = 5) =>
        Ball(middle, new Vector3(radius), ink, sides, levels);

    /// <summary>An empty builder that hangs on the same bone: for solids that are to be turned together.</summary>
    public MeshBuilder Part() => new() { Coarse = Coarse, Grain = Grain, Joint = Joint, _faces = _faces };

    /// <summary>Puts another recipe's solids here, turned and sized.</summary>
    public MeshBuilder Add(MeshBuilder part, Vector3 at = default, float yaw = 0, float pitch = 0, float roll = 0, float scale = 1) =>
        Merge(part, Matrix4x4.CreateScale(scale) * Matrix4x4.CreateFromQuaternion(Angles.ToRotation(pitch, yaw, roll)) * Matrix4x4.CreateTranslation(at));

    private MeshBuilder Merge(MeshBuilder part, in Matrix4x4 place)
    {
        _vertices.EnsureCapacity(_vertices.Count + part._vertices.Count);
        foreach (MeshVertex vertex in part._vertices)
        {
            MeshVertex placed = vertex;
            placed.Position = Vector3.Transform(vertex.Position, place);
            placed.Normal = Vector3.Normalize(Vector3.TransformNormal(vertex.Normal, place));
            _vertices.Add(placed);
        }

        return this;
    }

    private int Sides(int sides) => Coarse ? Math.Max(sides / 2, 4) : sides;

    private static Vector3 Normal(ReadOnlySpan<Vector3> corners)
    {
        // The corners of a round cap may lie in one line at first; their sum never cancels out.
        Vector3 sum = Vector3.Zero;
        for (int i = 2; i < corners.Length; i++)
            sum += Vector3.Cross(corners[i - 1] - corners[0], corners[i] - corners[0]);
        return sum.LengthSquared() < 1e-14f ? Vector3.Zero : Vector3.Normalize(sum);
    }

    private static (byte Bone, byte Second, byte Weight) Weights(Joint joint) =>
        (joint.Bone, joint.Second, (byte)(Math.Clamp(joint.Share, 0, 1) * 255));

    /// <summary>Two triangles, each with a normal of its own, because a skin's four corners seldom lie in one plane.</summary>
    private void Quad(Vector3 inside, uint color, Vector3 a, Vector3 b, Vector3 c, Vector3 d, Joint near, Joint far)
    {
        Triangle(inside, color, a, b, c, near, near, far);
        Triangle(inside, color, a, c, d, near, far, far);
    }

    private void Triangle(Vector3 inside, uint color, Vector3 a, Vector3 b, Vector3 c, Joint jointA, Joint jointB, Joint jointC)
    {
        Vector3 normal = Normal([a, b, c]);
        if (normal == Vector3.Zero)
            return;
        if (Vector3.Dot(normal, (a + b + c) / 3 - inside) < 0)
        {
            normal = -normal;
            (b, c) = (c, b);
            (jointB, jointC) = (jointC, jointB);
        }

        Corner(a, normal, color, jointA);
        Corner(b, normal, color, jointB);
        Corner(c, normal, color, jointC);
    }

    private void Triangle(Vector3 a, Vector3 b, Vector3 c, Vector3 normal, uint color)
    {
        Corner(a, normal, color, Joint);
        Corner(b, normal, color, Joint);
        Corner(c, normal, color, Joint);
    }

    private void Corner(Vector3 position, Vector3 normal, uint color, Joint joint)
    {
        (byte bone, byte second, byte weight) = Weights(joint);
        _vertices.Add(new MeshVertex
        {
            Position = position,
            Normal = normal,
            Color = color,
            Bone = bone,
            SecondBone = second,
            SecondWeight = weight,
        });
    }

    private uint Shade(Color ink)
    {
        // A well-mixed count gives neighbours different shades, and the same recipe always the same ones.
        uint mixed = (uint)++_faces * 2654435761;
        mixed ^= mixed >> 15;
        float grain = 1 + Grain * ((mixed & 0xFFFF) / 32767.5f - 1);
        return ink.Shade(grain).WithAlpha(1 - Glow).Packed;
    }
}
