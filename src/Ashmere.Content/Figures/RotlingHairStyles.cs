namespace Ashmere.Content.Figures;

/// <summary>What the water left of the hair of the dead, in the head's own place. It has tint 1.</summary>
internal static class RotlingHairStyles
{
    /// <summary>How high strands begin.</summary>
    private const float Root = 0.08f;

    /// <summary>All but <see cref="Wet"/>, which they have by themselves.</summary>
    public static readonly IReadOnlyList<Action<MeshBuilder, Color>> Others = [Tonsure, Long, Knot];

    /// <summary>As it is, full of weed, rusty, grey.</summary>
    public static readonly List<Color> Colors = [Color.White, new(0.95f, 1.3f, 0.85f), new(1.7f, 1.15f, 0.85f), new(2.4f, 2.4f, 2.3f)];

    /// <summary>Strands all round the back, and one over the brow.</summary>
    public static void Wet(MeshBuilder head, Color ink)
    {
        Cap(head, ink);
        Strands(head, ink, 7, -0.06f, 0.045f);
        head.Sheet(ink, new(-0.02f, 0.115f, 0.088f), new(-0.09f, 0.09f, 0.06f), new(-0.068f, -0.03f, 0.1f));
    }

    private static void Tonsure(MeshBuilder head, Color ink) => Strands(head, ink, 9, -0.03f, 0.03f);

    private static void Long(MeshBuilder head, Color ink)
    {
        Cap(head, ink);
        Strands(head, ink, 9, -0.2f, 0.04f);
        head.Sheet(ink, new(0.03f, 0.12f, 0.085f), new(0.1f, 0.08f, 0.05f), new(0.086f, -0.15f, 0.085f), new(0.06f, -0.1f, 0.108f));
    }

    private static void Knot(MeshBuilder head, Color ink)
    {
        Cap(head, ink);
        head.Ball(new(0.01f, 0.165f, -0.05f), new Vector3(0.05f, 0.042f, 0.05f), ink, 6, 4);
        Strands(head, ink, 3, -0.1f, 0.03f);
    }

    private static void Cap(MeshBuilder head, Color ink) => head.Hull(8, ink, Ring(0.07f, 0.1f, 0.108f), Ring(0.125f, 0.082f, 0.092f), Ring(0.15f, 0.04f, 0.05f));

    private static Slice Ring(float y, float x, float depth) => new(new(0, y, -0.021f), new(x, 0, 0), new(0, 0, depth)) { Square = 0.85f };

    /// <param name="low">Where the shortest ends; the others hang up to three times <paramref name="ragged"/> lower.</param>
    private static void Strands(MeshBuilder head, Color ink, int count, float low, float ragged)
    {
        var strands = head.Part();
        strands.Tint = head.Tint;
        for (var i = 0; i < count; i++)
        {
            var angle = (i - (count - 1) * 0.5f) * 0.62f + MathF.PI;
            (var sin, var cos) = MathF.SinCos(angle);
            (var sin2, var cos2) = MathF.SinCos(angle + 0.5f);
            strands.Sheet(
                ink, new(sin * 0.1f, Root, cos * 0.11f - 0.015f), new(sin2 * 0.1f, Root, cos2 * 0.11f - 0.015f),
                new((sin + sin2) * 0.056f, low - ragged * (i * 3 % 4), (cos + cos2) * 0.06f - 0.015f));
        }

        // Their ends lie on the neck, however large the head has grown.
        head.Add(strands.Hang(PersonMesh.On(Bone.Neck), at => at.Y < Root));
    }
}
