namespace Ashmere.Content.Shapes;

/// <summary>The few inks that the whole 3D world is printed with, and their shades.</summary>
public static class Inks
{
    public static readonly Color Ink = Color.Hex("#14211F");
    public static readonly Color Bone = Color.Hex("#F3EBDA");
    public static readonly Color Ember = Color.Hex("#FF7A45");
    public static readonly Color Lantern = Color.Hex("#FFC552");
    public static readonly Color Mere = Color.Hex("#3E9C95");
    public static readonly Color Rot = Color.Hex("#D13448");
    public static readonly Color Steel = Color.Hex("#5B6B70");
    public static readonly Color Gun = Color.Hex("#33424A");
    public static readonly Color Wood = Color.Hex("#8A5A3C");
    public static readonly Color Brass = Color.Hex("#C99A45");

    private static readonly Color s_depth = new(0.05f, 0.09f, 0.09f);
    private static readonly Color s_light = new(1, 0.96f, 0.86f);

    /// <summary>Towards the deep green of the water, not towards black.</summary>
    /// <param name="keep">How much of the ink stays.</param>
    public static Color Dark(this Color ink, float keep = 0.72f) => Color.Lerp(ink, s_depth, 1 - keep);

    /// <summary>Towards the warm white of the sun.</summary>
    public static Color Light(this Color ink, float amount = 0.2f) => Color.Lerp(ink, s_light, amount);
}
