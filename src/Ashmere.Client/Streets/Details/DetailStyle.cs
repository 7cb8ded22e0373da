namespace Ashmere.Map.Features;

/// <summary>The inks of all that fills a tile between its streets and houses. What has none is left out.</summary>
public sealed class DetailStyle : FeatureStyle
{
    /// <summary>For what stands upright and brings its own colours.</summary>
    public Material? Solids { get; set; }

    public Material? Trees { get; set; }

    /// <summary>For lawns and other grass.</summary>
    public Material? Plots { get; set; }

    public Material? Flood { get; set; }
    public Material? Ripples { get; set; }

    /// <summary>For the lines on streets.</summary>
    public Material? Marks { get; set; }

    /// <summary>For lamps that shine.</summary>
    public Material? Lamps { get; set; }

    /// <summary>For the light on the ground below lamps: see-through, and drawn three times over each other in the middle.</summary>
    public Material? Lamplight { get; set; }

    /// <summary>The same for lamps with a loose wire, in two groups.</summary>
    public Material[] LooseLamplight { get; set; } = [];

    /// <summary>For lamps that show in the water below them.</summary>
    public Material? Glints { get; set; }

    public Material? Mist { get; set; }

    /// <summary>For two swarms.</summary>
    public Material[] Fireflies { get; set; } = [];
}
