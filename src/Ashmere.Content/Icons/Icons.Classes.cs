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

    public static readonly VectorIcon Smg = new VectorIcon("smg")
        .Fill("M6 7h11v1.5h5.5v2.2H17V12h-.8l1.3 8.5h-3.6L12.8 12h-2.3L9.5 17H6.2L7 12H6Z")
        .Stroke("M6 8.2H1.7v5.5", 1.9f);

    public static readonly VectorIcon Assault = new VectorIcon("assault")
        .Fill("M1.5 8.5h21v2H17v1.5h-4l1 6h-3l-1.5-6H8L6.5 16h-3l1-4H1.5Z");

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
