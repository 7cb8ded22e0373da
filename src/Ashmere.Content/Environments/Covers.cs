namespace Ashmere.Content.Environments;

using Ashmere.Content.Effects;
using static Korvane.Engine.Color;

/// <summary>
/// What fighters crouch behind: 1.1 m high and about 1.6 m wide, unless a prop says otherwise. What breaks off leaves the middle,
/// where somebody crouches.
/// </summary>
public static class Covers
{
    /// <summary>Half the width of the concrete's wall at its foot and at its top, and half its depth there.</summary>
    private const float WallFoot = 0.26f, WallTop = 1.06f, WallWidth = 0.9f, WallDepth = 0.17f, Taper = 0.14f;

    private static readonly Color s_concrete = Hex("#C9C2AC"), s_rubble = Hex("#958D7B");
    private static readonly Color s_board = Hex("#A98358"), s_beam = Hex("#8A6642"), s_hollow = Hex("#3D2F24"), s_rust = Hex("#7A4A33");

    /// <summary>With which stage each bag falls, from the lowest row up; what is left is a heap.</summary>
    private static readonly int[][] s_bags = [[0, 0, 0, 0], [0, 0, 3], [3, 0, 0, 2], [2, 0, 1]];

    public static CoverLook Sandbags()
    {
        var sand = Hex("#D6C08A");
        var cover = new CoverLook(FightEffects.Dust(sand, 9), FightEffects.Crumbs(sand, 22));
        for (var row = 0; row < 4; row++)
        {
            for (var i = 0; i < 4 - row % 2; i++)
                cover.Add(
                    new MeshBuilder().Ball(Vector3.Zero, new Vector3(0.26f, 0.16f, 0.2f), row % 2 == 0 ? Hex("#B8A67C") : Hex("#A6946C"), 6, 4),
                    new(-0.66f + 0.44f * i + 0.22f * (row % 2), 0.14f + 0.26f * row, 0.03f * (i % 2)), stage: s_bags[row][i]);
        }

        return cover;
    }

    public static CoverLook Crates()
    {
        var cover = new CoverLook(FightEffects.Dust(Hex("#B79A74"), 5), FightEffects.Splinters(s_board, 12));
        AddCrate(cover, new(-0.4f, 0, 0), 0.76f, 4, stage: 3);
        AddCrate(cover, new(0.42f, 0, 0.05f), 0.72f, -7, stage: 2);
        AddCrate(cover, new(-0.1f, 0.76f, 0), 0.5f, 18, stage: 1);
        return cover;
    }

    public static CoverLook Barrier()
    {
        var cover = new CoverLook(FightEffects.Dust(s_concrete, 10), FightEffects.Crumbs(s_rubble, 16));
        cover.Add(new MeshBuilder().Box(new(0, 0.14f, 0), new(1.8f, 0.28f, 0.6f), Hex("#B9B39F")));
        // The line along which it breaks, from the left to the right.
        Vector2[] line =
        [
            new(-WidthAt(0.84f), 0.84f), new(-0.62f, 0.86f), new(-0.44f, 0.93f), new(-0.3f, WallTop), new(-0.1f, 0.85f), new(0.1f, 0.89f), new(0.2f, WallTop),
            new(0.34f, 0.76f), new(0.58f, 0.61f), new(WidthAt(0.52f), 0.52f),
        ];
        MeshBuilder[] parts = [.. Enumerable.Range(0, 4).Select(_ => new MeshBuilder { Grain = 0 })];
        for (var i = 1; i < line.Length; i++)
        {
            var stage = i < 4 ? 1 : i < 7 ? 3 : 2;
            (var left, var right) = (line[i - 1], line[i]);
            AddWall(parts[0], new(i == 1 ? -WallWidth : left.X, WallFoot), new(i == line.Length - 1 ? WallWidth : right.X, WallFoot), right, left);
            AddWall(parts[stage], left, right, new(i == line.Length - 1 ? WidthAt(WallTop) : right.X, WallTop), new(i == 1 ? -WidthAt(WallTop) : left.X, WallTop));
        }

        for (var i = 0; i < 3; i++)
            parts[i == 2 ? 2 : 0].Box(new(-0.55f + 0.55f * i, 0.72f, 0), new(0.3f, 0.2f, 0.37f), Hex("#D9A441"));
        // Iron, which is only seen once the concrete around it is gone.
        foreach ((var x, var top) in (ReadOnlySpan<(float, float)>)[(-0.66f, 0.99f), (-0.02f, 0.98f), (0.46f, 0.97f), (0.62f, 0.84f), (0.72f, 0.93f)])
            parts[0].Limb(new(x, 0.4f, 0), new(x + 0.03f, top, 0.03f), 0.014f, 0.014f, s_rust, 4);
        for (var stage = 0; stage < parts.Length; stage++)
            cover.Add(parts[stage], stage: stage);
        return cover;
    }

    /// <summary>The best that companions get: concrete with sandbags before it.</summary>
    public static CoverLook Bulwark() => Barrier().Add(Sandbags(), new(0, 0, 0.34f));

    /// <summary>None is red: that is the colour of barrels that go off.</summary>
    public static CoverLook Drums()
    {
        var cover = new CoverLook(FightEffects.Dust(Hex("#8E9A94"), 4), FightEffects.Crumbs(s_rust, 10));
        for (var i = 0; i < 3; i++)
            AddDrum(cover, new(-0.62f + 0.62f * i, 0, 0.08f * (i % 2)), i == 1 ? Hex("#7F8F7A") : Hex("#3E7C86"), 40 * i, stage: i == 1 ? 3 : 1 + i / 2);
        return cover;
    }

    /// <summary>Boards around a hollow. Those at the top of the front come off, and with them half of the lid.</summary>
    private static void AddCrate(CoverLook cover, Vector3 at, float size, float yaw, int stage)
    {
        var whole = new MeshBuilder().Box(new(0, size * 0.48f, -0.02f * size), new Vector3(0.9f, 0.94f, 0.86f) * size, s_hollow);
        Board(whole, new(0, 0.5f, -0.46f), new(0.94f, 0.94f, 0.06f), s_board);
        Board(whole, new(-0.46f, 0.5f, 0), new(0.06f, 0.94f, 0.92f), s_board);
        Board(whole, new(0.46f, 0.5f, 0), new(0.06f, 0.94f, 0.92f), s_board);
        Board(whole, new(0, 0.24f, 0.46f), new(0.94f, 0.3f, 0.06f), s_board);
        Board(whole, new(0, 0.08f, 0), new(1, 0.16f, 1), s_beam);
        Board(whole, new(0, 0.92f, -0.27f), new(1, 0.16f, 0.46f), s_beam);
        // Splinters of the boards that have gone.
        Board(whole, new(-0.4f, 0.58f, 0.46f), new(0.12f, 0.36f, 0.05f), s_board.Dark(0.85f));
        Board(whole, new(0.36f, 0.48f, 0.46f), new(0.2f, 0.2f, 0.05f), s_board.Dark(0.85f));
        cover.Add(whole, at, yaw);
        Loose(new(0, 0.54f, 0.46f), new(0.94f, 0.3f, 0.06f), s_board.Dark(0.92f));
        Loose(new(0, 0.77f, 0.46f), new(0.94f, 0.16f, 0.06f), s_board);
        Loose(new(0, 0.92f, 0.23f), new(1, 0.16f, 0.54f), s_beam);

        void Board(MeshBuilder mesh, Vector3 middle, Vector3 extent, Color ink) => mesh.Box(middle * size, extent * size, ink);

        void Loose(Vector3 middle, Vector3 extent, Color ink)
        {
            var board = new MeshBuilder();
            Board(board, Vector3.Zero, extent, ink);
            cover.Add(board, at + Vector3.Transform(middle * size, Angles.ToRotation(0, yaw)), yaw, stage);
        }
    }

    /// <summary>A lid, and a sheet that is torn from the front.</summary>
    private static void AddDrum(CoverLook cover, Vector3 at, Color ink, float yaw, int stage)
    {
        const int sides = 9;
        Ring[] rings =
        [
            new(0, 0.29f), new(0.34f, 0.29f) { Ink = ink.Dark(0.8f) }, new(0.4f, 0.305f), new(0.68f, 0.29f) { Ink = ink.Dark(0.8f) }, new(0.74f, 0.305f), new(1.02f, 0.29f),
        ];
        // Each in its own way: how far round the sheet is torn, from the third ring up.
        float[] tears = stage switch { 1 => [0.9f, 0.5f, 0.1f], 2 => [0.3f, 0.75f, 0.75f], _ => [2, 0.75f, 0.3f] };
        MeshBuilder whole = new MeshBuilder().Loft(sides, ink.Dark(0.3f), new(0.02f, 0.26f), new(0.8f, 0.26f)), sheet = new();
        for (var r = 0; r + 1 < rings.Length; r++)
        {
            for (var i = 0; i < sides; i++)
            {
                var middle = (i + 1f) / sides * 360 + yaw;
                var isTorn = r > 1 && MathF.Cos(middle * MathF.PI / 180) > tears[r - 2];
                (isTorn ? sheet : whole).Sheet(rings[r].Ink ?? ink, Corner(rings[r], i), Corner(rings[r], i + 1), Corner(rings[r + 1], i + 1), Corner(rings[r + 1], i));
            }
        }

        cover.Add(whole, at).Add(sheet, at, stage: stage);
        cover.Add(new MeshBuilder().Loft(sides, ink, new(-0.02f, 0.285f), new(0.01f, 0.285f)), at + new Vector3(0, 1.01f, 0), yaw, stage);

        Vector3 Corner(Ring ring, int i)
        {
            (var sin, var cos) = MathF.SinCos((i + 0.5f) / sides * MathF.Tau + yaw * MathF.PI / 180);
            return new Vector3(sin * ring.Width, ring.Y, cos * ring.Width);
        }
    }

    private static float WidthAt(float height) => WallWidth * (1 - Taper * (height - WallFoot) / (WallTop - WallFoot));

    /// <summary>A block of the wall between four corners, rough where it can break.</summary>
    private static void AddWall(MeshBuilder mesh, params ReadOnlySpan<Vector2> corners)
    {
        var middle = new Vector3((corners[0] + corners[1] + corners[2] + corners[3]) / 4, 0);
        mesh.Face(middle, s_concrete, At(corners[0], 1), At(corners[1], 1), At(corners[2], 1), At(corners[3], 1));
        mesh.Face(middle, s_concrete, At(corners[0], -1), At(corners[1], -1), At(corners[2], -1), At(corners[3], -1));
        for (var i = 0; i < 4; i++)
        {
            (var from, var to) = (corners[i], corners[(i + 1) % 4]);
            mesh.Face(middle, IsOutside(from) && IsOutside(to) ? s_concrete : s_rubble, At(from, 1), At(to, 1), At(to, -1), At(from, -1));
        }

        static bool IsOutside(Vector2 corner) => corner.Y > WallTop - 0.01f || MathF.Abs(corner.X) > WidthAt(corner.Y) - 0.01f;

        static Vector3 At(Vector2 corner, int side) => new(corner, side * WallDepth * WidthAt(corner.Y) / WallWidth);
    }
}
