namespace Ashmere.Content.Environments;

using static Korvane.Engine.Color;

/// <summary>Lives wherever something is missing. Sits at its origin and faces the player.</summary>
internal static class Mouse
{
    public static readonly Vector3 Neck = new(0, 0.16f, -0.02f);

    private static readonly Korvane.Engine.Color s_fur = Hex("#A9917C"), s_pink = Hex("#E3A394");

    public static MeshBuilder Build(bool tail = true) => Body(tail).Add(Head(), Neck);

    public static MeshBuilder Body(bool tail = true)
    {
        var mesh = new MeshBuilder { Grain = 0.03f }
            .Ball(new(0, 0.1f, 0.02f), new Vector3(0.085f, 0.1f, 0.1f), s_fur, 9, 6)
            .Ball(new(0, 0.085f, -0.055f), new Vector3(0.055f, 0.07f, 0.05f), s_fur.Light(0.35f), 8, 5);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            mesh.Ball(new(side * 0.035f, 0.105f, -0.1f), new Vector3(0.017f, 0.016f, 0.024f), s_pink, 6, 4)
                .Ball(new(side * 0.05f, 0.014f, -0.075f), new Vector3(0.026f, 0.014f, 0.045f), s_pink, 6, 4);
        }

        return !tail ? mesh : mesh.Tube(6, s_pink, new Knot(new(0.03f, 0.03f, 0.1f), 0.013f), new Knot(new(0.16f, 0.02f, 0.1f), 0.011f),
            new Knot(new(0.25f, 0.015f, 0.02f), 0.009f), new Knot(new(0.3f, 0.015f, -0.08f), 0.006f), new Knot(new(0.26f, 0.015f, -0.15f), 0.004f));
    }

    /// <summary>Turns about the <see cref="Neck"/>.</summary>
    public static MeshBuilder Head()
    {
        var mesh = new MeshBuilder { Grain = 0.03f }
            .Ball(new Vector3(0, 0.205f, -0.045f) - Neck, new Vector3(0.062f, 0.058f, 0.072f), s_fur.Light(0.08f), 9, 6)
            .Ball(new Vector3(0, 0.2f, -0.122f) - Neck, 0.013f, Hex("#C8553A"), 6, 4);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            mesh.Ball(new Vector3(side * 0.06f, 0.268f, -0.015f) - Neck, new Vector3(0.045f, 0.048f, 0.014f), s_fur.Dark(0.85f), 9, 5)
                .Ball(new Vector3(side * 0.06f, 0.266f, -0.025f) - Neck, new Vector3(0.03f, 0.033f, 0.01f), s_pink, 8, 5)
                .Ball(new Vector3(side * 0.028f, 0.222f, -0.108f) - Neck, 0.0105f, Inks.Ink, 6, 4);
        }

        return mesh;
    }
}
