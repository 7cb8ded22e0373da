namespace Ashmere.Map.Features;

/// <summary>Collects the details of a piece of a tile, by how they are drawn.</summary>
internal sealed class DetailCell
{
    // See FeatureBuilder for what lies between these.
    private const int PlotOrder = 12, ShoreOrder = 16, FloodOrder = 17, SlabOrder = 19, RippleOrder = 22, MarkOrder = 45;

    /// <summary>Only drawn near the player.</summary>
    public SolidMesh Near { get; } = new();

    /// <summary>The same for posts, blades and the like, which would only throw lines.</summary>
    public SolidMesh Thin { get; } = new();

    public SolidMesh Far { get; } = new();
    public SolidMesh Trees { get; } = new();
    public SolidMesh Lamps { get; } = new();

    /// <summary>One for each tone of the grass: the later ones cover the earlier.</summary>
    public SolidMesh[] Plots { get; } = [new(), new(), new()];

    public SolidMesh Shore { get; } = new();
    public SolidMesh Flood { get; } = new();
    public SolidMesh Ripples { get; } = new();
    public SolidMesh Marks { get; } = new();

    /// <summary>A pattern on what is paved.</summary>
    public SolidMesh Slabs { get; } = new();
    public SolidMesh Light { get; } = new();

    /// <summary>Of two groups of lamps that flicker.</summary>
    public SolidMesh[] LooseLight { get; } = [new(), new()];

    public SolidMesh Glints { get; } = new();
    public SolidMesh Mist { get; } = new();

    /// <summary>Two swarms, which shine in turns.</summary>
    public SolidMesh[] Fireflies { get; } = [new(), new()];

    public FeaturePart[] Build(Vector2 middle, DetailStyle style)
    {
        var parts = new List<FeaturePart>();
        Add(Far, style.Solids);
        Add(Trees, style.Trees);
        Add(Near, style.Solids, near: true);
        Add(Thin, style.Solids, near: true, shadow: false);
        Add(Lamps, style.Lamps, near: true, shadow: false);
        for (var i = 0; i < Plots.Length; i++)
            Add(Plots[i], style.Plots, PlotOrder + i);
        Add(Shore, style.Plots, ShoreOrder);
        Add(Flood, style.Flood, FloodOrder);
        Add(Ripples, style.Ripples, RippleOrder, near: true);
        Add(Marks, style.Marks, MarkOrder, near: true);
        Add(Slabs, style.Marks, SlabOrder);
        Add(Light, style.Lamplight, shadow: false);
        for (var i = 0; i < LooseLight.Length; i++)
            Add(LooseLight[i], style.LooseLamplight.ElementAtOrDefault(i), shadow: false);
        Add(Glints, style.Glints, near: true, shadow: false);
        Add(Mist, style.Mist, shadow: false);
        for (var i = 0; i < Fireflies.Length; i++)
            Add(Fireflies[i], style.Fireflies.ElementAtOrDefault(i), near: true, shadow: false);
        return [.. parts];

        void Add(SolidMesh mesh, Material? material, int order = 0, bool near = false, bool shadow = true)
        {
            if (material != null && mesh.ToArray(middle) is { Length: > 0 } vertices)
                parts.Add(new FeaturePart(new Mesh("Details", vertices), material, order) { Decor = near, CastsShadow = shadow });
        }
    }
}
