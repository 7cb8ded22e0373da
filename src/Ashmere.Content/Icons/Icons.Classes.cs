/*
 * Adds the weapon icons to the shared Icons class, each built once by chained calls that hand the
 * VectorIcon on. The strings are SVG path data, with y growing downwards. C# sets no order for
 * static fields across the files of a partial class, so an icon shouldn't be built from one in
 * another file.
 */
namespace Ashmere.Content;

public static partial class Icons
{
    public static readonly VectorIcon Pistol = new VectorIcon("pistol")
        .Fill("M2.5 6.5h19v5h-9.5L10.5 19H5l2-7.5H2.5Z");

    public static readonly VectorIcon Shotgun = new VectorIcon("shotgun")
        .Fill("M1.5 9h21v2H12v1.8H7.5L3 17H1.5Z")
        .Box(12.5f, 11.8f, 6.5f, 2.4f);

    public static readonly VectorIcon Rifle = new VectorIcon("rifle")
        .Fill("M1.5 9h14V7.8h7v1.7h-7v2h-5L9.8 16H7.2l.8-3.8L4 13l-1.5 3H1.5Z")
        .Box(6, 5.8f, 7, 2.1f);

    /// <summary>Short, with a long straight magazine. That of an assault rifle is bent.</summary>
    public static readonly VectorIcon Smg = new VectorIcon("smg")
        .Fill("M7 5h10v1.2h5.2v2.3H17V11h-3v10.5h-3.8V11H7Z")
        .Stroke("M7 6H2.4v7", 2);

    /// <summary>
    /// The two q curves bend the magazine forward: it leaves the body at x 10.5 to 13.8 and ends at
    /// 13.8 to 16.5.
    /// </summary>
    public static readonly VectorIcon Assault = new VectorIcon("assault")
        .Fill("M1 8.2h6L8 7h7v1.2h8v2.2h-6.5v1.4h-2.7q.3 3 2.7 5.7l-2.7 2q-3.3-3.5-3.3-7.7H9.3l-1 4H5.6l.7-4L1 15Z");

    public static readonly VectorIcon Bow = new VectorIcon("bow")
        .Stroke("M6 2.5c12 2.5 12 16.5 0 19M6 2.5v19", 2.2f)
        .Stroke("M2.5 12h18M17.5 9l3.5 3-3.5 3", 2.2f);

    public static readonly VectorIcon Melee = new VectorIcon("melee")
        .Fill("M13 3c4-1.5 7.5 0 8 5l-3.5-.5-2 2L12 6Z")
        .Stroke("M13.5 8.5 4 19.5", 3.4f);

    public static readonly VectorIcon Lmg = new VectorIcon("lmg")
        .Fill("M1.5 8h21v2.4H16v1.8h-3.5V17h-5v-4.8L4 16H1.5Z")
        .Stroke("M17 12l2.5 5.5M17 12l-2 5.5", 1.8f);
}
