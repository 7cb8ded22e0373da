namespace Ashmere.Content.Sounds;

/// <summary>What things are made of, to the ear.</summary>
public static class Body
{
    public static readonly Mode[] Wood = [new(1, 1, 0.11f), new(2.57f, 0.55f, 0.07f), new(4.3f, 0.3f, 0.045f), new(6.9f, 0.16f, 0.03f)];

    /// <summary>A hollow box or a boat.</summary>
    public static readonly Mode[] Hollow = [new(1, 1, 0.3f), new(1.58f, 0.5f, 0.2f), new(2.74f, 0.3f, 0.12f), new(4.1f, 0.16f, 0.07f)];

    /// <summary>A bar of hard wood over a tube.</summary>
    public static readonly Mode[] Bar = [new(1, 1, 1.1f), new(3.98f, 0.22f, 0.28f), new(9.9f, 0.07f, 0.09f)];

    public static readonly Mode[] Bell =
    [
        new(0.5f, 0.12f, 1.6f), new(1, 1, 1.5f), new(1.003f, 0.5f, 1.3f), new(2, 0.5f, 1), new(2.42f, 0.2f, 0.7f), new(3.01f, 0.26f, 0.6f),
        new(4.56f, 0.14f, 0.35f), new(6.7f, 0.06f, 0.2f),
    ];

    /// <summary>Gun parts, buckles, tins.</summary>
    public static readonly Mode[] Iron =
        [new(1, 0.6f, 0.1f), new(1.71f, 1, 0.09f), new(2.83f, 0.7f, 0.07f), new(4.37f, 0.5f, 0.05f), new(6.11f, 0.3f, 0.04f)];

    /// <summary>A sheet of iron: a door, a shield.</summary>
    public static readonly Mode[] Plate =
        [new(1, 0.8f, 0.45f), new(1.48f, 1, 0.36f), new(2.09f, 0.7f, 0.3f), new(2.56f, 0.6f, 0.22f), new(3.91f, 0.4f, 0.16f), new(5.33f, 0.25f, 0.1f)];

    public static readonly Mode[] Skin = [new(1, 1, 0.5f), new(1.59f, 0.5f, 0.28f), new(2.14f, 0.3f, 0.2f), new(2.65f, 0.18f, 0.14f)];
}
