namespace Ashmere.Content.Figures;

/// <summary>One kind of the drowned dead. Its outline alone must tell it from the others.</summary>
public sealed record RotlingLook(Color Skin, Color Cloth)
{
    public float Width { get; init; } = 1;
    public float Height { get; init; } = 1;

    /// <summary>How long the arms are.</summary>
    public float Reach { get; init; } = 1;

    public float HeadSize { get; init; } = 1.12f;
    public bool Hair { get; init; } = true;
    public bool BareArms { get; init; }
    public bool BareShins { get; init; } = true;

    /// <summary>One arm gone, one shin down to the bone.</summary>
    public bool Maimed { get; init; }

    /// <summary>A pointed hood without eyes in place of the common face.</summary>
    public bool Hooded { get; init; }

    /// <summary>What the mere grew on it or the dead man wore.</summary>
    public Action<MeshBuilder, RotlingLook>? Growth { get; init; }
}
