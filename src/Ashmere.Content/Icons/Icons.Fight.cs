/*
 * Adds the icons for fighting: values such as power and health, and things that happen in a fight.
 * Each is a chain of shapes laid over or beside one another, and what looks like a line inside a
 * solid shape is a space between two paths or a path cut into another.
 */
namespace Ashmere.Content;

public static partial class Icons
{
    public static readonly VectorIcon Power = new VectorIcon("power")
        .Fill("M13.5 2 4.5 13.5h6L9 22l10-12.5h-6.5Z");

    public static readonly VectorIcon Damage = new VectorIcon("damage")
        .Fill("M12 1.5 14.5 8l6.5-2.5L18.5 12l2.5 6.5L14.5 16 12 22.5 9.5 16 3 18.5 5.5 12 3 5.5 9.5 8Z");

    public static readonly VectorIcon Health = new VectorIcon("health")
        .Fill("M12 21C6 16.5 2.5 13 2.5 8.8A5 5 0 0 1 12 6.5a5 5 0 0 1 9.5 2.3C21.5 13 18 16.5 12 21Z");

    /// <summary>
    /// The four hairs stop 5.2 short of the middle, which keeps the disc of 1.9 free of them.
    /// </summary>
    public static readonly VectorIcon Headshot = new VectorIcon("headshot")
        .Ring(12, 12, 6.5f, 2.4f)
        .Stroke("M12 1.8v5M12 17.2v5M1.8 12h5M17.2 12h5", 2.4f)
        .Disc(12, 12, 1.9f);

    public static readonly VectorIcon Clip = new VectorIcon("clip")
        .Fill("M7 2.5h9l2 19H9Z");

    /// <summary>
    /// The s command mirrors the last control point, so the second half repeats the first and
    /// passes x 12 without a kink.
    /// </summary>
    public static readonly VectorIcon Wave = new VectorIcon("wave")
        .Stroke("M2 9c3.3-4 6.7 4 10 0s6.7 4 10 0M2 16c3.3-4 6.7 4 10 0s6.7 4 10 0", 2.8f);

    /// <summary>
    /// The last subpath is a band across the body, drawn in the opposite direction to the outline.
    /// </summary>
    public static readonly VectorIcon Grenade = new VectorIcon("grenade")
        .Box(9, 2, 6, 4)
        .Stroke("M15 3.5h3.5v5", 2)
        .Fill("M8 7h8c2.5 1.5 3.5 3.7 3.5 6.5a7.5 8 0 0 1-15 0C4.5 10.7 5.5 8.5 8 7ZM6.5 12.5v2.4h11v-2.4Z");

    public static readonly VectorIcon Heal = new VectorIcon("heal")
        .Fill("M9 3h6v6h6v6h-6v6H9v-6H3V9h6Z");

    /// <summary>Stars, as somebody sees them who was hit on the head.</summary>
    public static readonly VectorIcon Dazed = new VectorIcon("dazed")
        .Fill("M8 1.5 10 7l5.5 2L10 11 8 16.5 6 11 .5 9 6 7Z")
        .Fill("M18 9.5l1.4 3.6 3.6 1.4-3.6 1.4-1.4 3.6-1.4-3.6-3.6-1.4 3.6-1.4Z")
        .Fill("M9.5 16.5l1 2.5 2.5 1-2.5 1-1 2.5-1-2.5-2.5-1 2.5-1Z");

    public static readonly VectorIcon Flee = new VectorIcon("flee")
        .Disc(14.5f, 4.5f, 2.4f)
        .Stroke("M5 10l4-2.5 4 1-2.5 5 4 2.5-1 5M10.5 13.5 8 17H4M13 8.5l2.5 3h4", 2.7f);

    /// <summary>
    /// Three faces of a cube: the left one ends at x 11.2 and the right one begins at 12.8, so the
    /// edge is a gap of 1.6.
    /// </summary>
    public static readonly VectorIcon Ar = new VectorIcon("ar")
        .Fill("M12 2 20.5 6.7 12 11.4 3.5 6.7Z")
        .Fill("M2.8 8.3 11.2 13v9L2.8 17.3Z")
        .Fill("M21.2 8.3 12.8 13v9l8.4-4.7Z");

    public static readonly VectorIcon Shield = new VectorIcon("shield")
        .Fill("M12 2 20.5 5v7c0 5-3.5 8.5-8.5 10.5C7 20.5 3.5 17 3.5 12V5Z");
}
