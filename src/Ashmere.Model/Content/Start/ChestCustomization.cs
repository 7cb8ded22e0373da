namespace Ashmere.Model.Content;

using Korvane.Sdk.Math;

/// <summary>The look of a reward chest; Gacha rows name it.</summary>
public sealed class ChestCustomization : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>Id of the chest's 3D object in the sprite catalogue.</summary>
    public string Template { get; set; } = null!;

    /// <summary>Colours in HTML notation ("#" and hex digits, or a colour name).</summary>
    public string MainColor { get; set; } = null!;
    public string SecondaryColor { get; set; } = null!;
    public string PatternColor { get; set; } = null!;
    public string LightTint { get; set; } = null!;
    public string EmblemColor { get; set; } = null!;

    /// <summary>Pattern settings of the chest's material, converted to float.</summary>
    public FixedPoint PatternIntensity { get; set; }
    public FixedPoint PatternScale { get; set; }
    public FixedPoint PatternAngle { get; set; }

    /// <summary>Sprite id of the pattern texture.</summary>
    public string PatternImage { get; set; } = null!;

    /// <summary>Small-icon id of the emblem.</summary>
    public string EmblemImage { get; set; } = null!;
}
