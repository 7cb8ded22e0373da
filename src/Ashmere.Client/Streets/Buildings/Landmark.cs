/*
 * Draws simple solid models for church and the usages above it, where a house has no mapped parts.
 * Build takes place, direction and size from Outline.Box, picks a case by usage, and has it add
 * faces to a fresh SolidMesh, whose vertices it returns. Only the church takes its size from the
 * house, and within limits; the others have fixed measures, so a small or odd outline can't spoil
 * them. Corner order matters throughout, because SolidMesh derives from it which side of a face is
 * outside.
 */
namespace Ashmere.Map.Features;

using static Ashmere.Map.Features.SolidMesh;

/// <summary>Buildings that show from far away where one is. Colours are relative to the ink of all roofs.</summary>
internal static class Landmark
{
    private static readonly Color s_wall = new(0.97f, 0.93f, 0.85f), s_stone = new(0.78f, 0.74f, 0.68f), s_ember = new(0.84f, 0.42f, 0.32f), s_mere = new(0.36f, 0.62f, 0.6f);
    private static readonly Color s_iron = new(0.34f, 0.4f, 0.42f), s_rust = new(0.66f, 0.42f, 0.32f), s_lamp = new(1, 0.82f, 0.42f, 0);

    /// <summary>A church whose nave and towers are known looks like itself.</summary>
    public static bool Is(FeatureRecord house) => house is { Usage: >= (byte)StructureUsage.Church, Parts.Length: 0 };

    /// <summary>
    /// Relies on Is having been asked first: a usage without a case below falls through the switch
    /// and yields an empty array.
    /// </summary>
    public static MeshVertex[] Build(FeatureRecord house)
    {
        (var middle, var along, var half) = Outline.Box(house.Points);
        var mesh = new SolidMesh();
        // In the calls of Spin, a ring inks the band above it, so the ink of the last ring never
        // shows. A last radius of 0 closes the top to a point.
        switch ((StructureUsage)house.Usage)
        {
            case StructureUsage.Church:
                // The other heights follow from this one: 20 puts the eaves at 8.4, the tower's
                // top at 21 and the tip of its spire at 37.
                Church(mesh, middle, along, half, Math.Clamp(house.Height, 12, 26));
                break;
            case StructureUsage.WaterTower:
                mesh.Spin(middle, 8, 0, (0, 3.6f, s_wall), (15, 2.5f, s_wall), (16.5f, 5.6f, s_wall), (22, 5.6f, s_ember), (26, 0, s_ember));
                break;
            case StructureUsage.Lighthouse:
                mesh.Spin(
                    middle, 8, 0, (0, 3.4f, s_wall), (7, 3, s_ember), (13, 2.6f, s_wall), (19, 2.2f, s_ember), (24, 1.9f, s_iron), (25, 2.6f, s_iron),
                    (25.2f, 1.4f, s_lamp), (27.6f, 1.4f, s_ember), (27.6f, 2.1f, s_ember), (30, 0, s_ember));
                break;
            case StructureUsage.Windmill:
                Windmill(mesh, middle, along);
                break;
            case StructureUsage.Mast:
                mesh.Spin(middle, 3, 0, (0, 1.8f, s_ember), (12, 1.35f, s_wall), (24, 0.95f, s_ember), (36, 0.55f, s_wall), (46, 0.6f, s_lamp), (47.3f, 0, s_lamp));
                break;
            case StructureUsage.FerrisWheel:
                FerrisWheel(mesh, middle, along);
                break;
            case StructureUsage.Gasometer:
                // Two rings at height 13 form a level ledge from radius 11 in to 9.6, where the
                // low cone begins.
                mesh.Spin(middle, 12, 0, (0, 11, s_rust), (13, 11, s_rust.Shade(0.8f)), (13, 9.6f, s_rust), (15.5f, 0, s_rust));
                for (var i = 0; i < 6; i++)
                {
                    (var sin, var cos) = MathF.SinCos(i * MathF.Tau / 6);
                    // The posts stand 1 outside the body's radius of 11, each turned along the
                    // circle, and rise above the cone's tip at 15.5.
                    mesh.Box(middle + new Vector2(cos, sin) * 12, new Vector2(-sin, cos), new Vector2(0.4f), 0, 20, s_iron, s_iron);
                }

                break;
        }

        return mesh.ToArray();
    }

    private static void Church(SolidMesh mesh, Vector2 middle, Vector2 along, Vector2 half, float height)
    {
        // Keeps the proportions of a church for any outline, so the nave may be larger or smaller
        // than the mapped ground.
        half = new Vector2(Math.Clamp(half.X, 9, 26), Math.Clamp(half.Y, 4.5f, 9));
        float eaves = height * 0.42f, wide = Math.Clamp(half.Y * 0.55f, 2.5f, 4), top = height * 1.05f;
        mesh.Box(middle, along, half, 0, eaves, s_wall, s_stone);
        mesh.Gable(middle, along, half + new Vector2(0.3f), eaves, eaves + half.Y * 1.15f, s_wall, s_ember);
        // The tower reaches from 0.4 of its half width inside the nave's end to 1.6 outside, so no
        // gap opens between them.
        Vector2 tower = middle - along * (half.X + wide * 0.6f), across = new(-along.Y, along.X);
        mesh.Box(tower, along, new Vector2(wide), 0, top, s_wall, s_stone);
        // With four sides, Spin puts corners at the given turn; the extra eighth of a turn lines
        // them up with the tower's. Those lie at 1.41 times the half width, so 1.56 lets the spire
        // overhang a little.
        mesh.Spin(tower, 4, MathF.Atan2(along.Y, along.X) + MathF.PI / 4, (top, wide * 1.56f, s_mere), (top + height * 0.8f, 0, s_mere));
        // The clock still glows; nobody has set it for years.
        foreach (var way in (ReadOnlySpan<Vector2>)[along, -along, across, -across])
        {
            // The clock stands 0.08 before the wall, as two faces in one plane would flicker.
            // Going from minus to plus aside keeps its outside towards way.
            Vector2 aside = new(-way.Y, way.X), face = tower + way * (wide + 0.08f);
            mesh.Wall(face - aside * 1.1f, face + aside * 1.1f, top - 3.4f, top - 1.2f, s_lamp);
        }
    }

    private static void Windmill(SolidMesh mesh, Vector2 middle, Vector2 along)
    {
        mesh.Spin(middle, 8, 0, (0, 5.2f, s_stone), (4, 4.7f, s_wall), (15, 3.1f, s_ember), (18.5f, 0, s_ember));
        // Most players look north.
        if (MathF.Abs(along.X) < MathF.Abs(along.Y))
            along = new Vector2(along.Y, -along.X);
        // X is now the larger part and can't be 0, so the sign is 1 or -1 and the direction ends
        // up pointing to positive X: (0.6, -0.8) became (-0.8, -0.6) and now turns into (0.8,
        // 0.6).
        along *= MathF.Sign(along.X);
        // The hub sits 4.1 from the axis, on the side of negative Y, where the body's radius at
        // that height is only about 2.7.
        Vector3 hub = At(middle - new Vector2(-along.Y, along.X) * 4.1f, 15.5f), right = new(along.X, 0, along.Y);
        // One sail is gone.
        foreach (var sail in (ReadOnlySpan<int>)[0, 1, 3])
        {
            (var sin, var cos) = MathF.SinCos(0.5f + sail * MathF.PI / 2);
            // Each sail lies in the upright plane of right and up: way is its length, from 1.2 to
            // 11 off the hub, and aside the same direction a quarter turn on, 2.1 wide.
            Vector3 way = right * cos + Vector3.UnitY * sin, aside = (right * -sin + Vector3.UnitY * cos) * 2.1f, from = hub + way * 1.2f, to = hub + way * 11;
            mesh.Quad(from, to, to + aside, from + aside, s_wall);
            // The same corners in reverse give the back a face and normal of its own.
            mesh.Quad(from, from + aside, to + aside, to, s_wall.Shade(0.85f));
        }
    }

    private static void FerrisWheel(SolidMesh mesh, Vector2 middle, Vector2 along)
    {
        // The rim stays at least 3 above the ground, which leaves room for cabins that hang 2.5
        // below it.
        const float radius = 13, height = 16;
        const int cabins = 12;
        Vector3 hub = At(middle, height), right = new(along.X, 0, along.Y), deep = new(-along.Y, 0, along.X);
        Bar(At(middle, 0) - right * 6.5f, hub, 0.42f, s_iron);
        Bar(At(middle, 0) + right * 6.5f, hub, 0.42f, s_iron);
        for (var i = 0; i < cabins; i++)
        {
            var place = Rim(i);
            // For the last cabin, Rim(12) is a full turn from Rim(0), so the rim closes without a
            // modulo.
            Bar(place, Rim(i + 1), 0.3f, s_wall);
            if (i % 2 == 0)
                Bar(hub, place, 0.16f, s_wall);
            // Leaves out cabins 3 and 8. This must come after the bars, or the rim would have
            // gaps.
            if (i % 5 == 3)
                continue;
            var ink = (i % 3) switch { 0 => s_ember, 1 => s_mere, _ => s_stone };
            mesh.Box(new Vector2(place.X, place.Z), along, new Vector2(1), place.Y - 2.5f, place.Y - 0.6f, ink, ink);
        }

        Vector3 Rim(int i)
        {
            (var sin, var cos) = MathF.SinCos(0.2f + i * MathF.Tau / cabins);
            return hub + right * (cos * radius) + Vector3.UnitY * (sin * radius);
        }

        // Flat, and seen from both sides.
        void Bar(Vector3 a, Vector3 b, float half, Color ink)
        {
            // Square to both the bar and the wheel's axis, so the width lies in the wheel's plane.
            // The ends must differ, or there is no direction to normalize.
            var aside = Vector3.Normalize(Vector3.Cross(b - a, deep)) * half;
            mesh.Quad(a - aside, a + aside, b + aside, b - aside, ink);
            mesh.Quad(a - aside, b - aside, b + aside, a + aside, ink);
        }
    }
}
