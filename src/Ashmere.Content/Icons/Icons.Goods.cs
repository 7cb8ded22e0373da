/*
 * Adds the icons for things a player can own or spend. Many of the paths use relative moves after
 * a Z, and these count from the start of the subpath just closed, not from its last drawn point.
 * Moving the first point of such a path therefore moves the parts after it too, up to the next
 * absolute move.
 */
namespace Ashmere.Content;

public static partial class Icons
{
    /// <summary>
    /// After the first Z the point is back at 5,21, so m8.5 0 starts the second case at x 13.5.
    /// Cases begin at y 11 and tips end at 9.5.
    /// </summary>
    public static readonly VectorIcon Ammo = new VectorIcon("ammo")
        .Fill("M5 21V11h5.5v10Zm8.5 0V11H19v10Z")
        .Fill("M5 9.5C5 6 6.3 3.5 7.75 2.5 9.2 3.5 10.5 6 10.5 9.5Zm8.5 0c0-3.5 1.3-6 2.75-7C17.7 3.5 19 6 19 9.5Z");

    /// <summary>
    /// An SVG arc that ends where it starts isn't drawn, so the circle ends 0.01 further right and
    /// Z closes it.
    /// </summary>
    public static readonly VectorIcon Coin = new VectorIcon("coin")
        .Fill("M12 2.5a9.5 9.5 0 1 0 .01 0Z M8.5 17v-5.5a3.5 3.5 0 0 1 7 0V17Z");

    public static readonly VectorIcon Gem = new VectorIcon("gem")
        .Fill("M7 4h10l4.5 5.5H2.5Z")
        .Fill("M2.7 11h5l3.2 9.5Zm6.7 0h5.2L12 20.5Zm6.9 0h5l-8.2 9.5Z");

    public static readonly VectorIcon Food = new VectorIcon("food")
        .Fill("M5 4.5h14v3H5Zm0 12.5h14v3H5Z")
        .Fill("M6 8.8h12v6.9H6Z");

    public static readonly VectorIcon Token = new VectorIcon("token")
        .Fill("M12 2 21 8.5 17.6 20H6.4L3 8.5ZM12 7.5l-1.5 3.2-3.4.4 2.5 2.4-.6 3.4 3-1.7 3 1.7-.6-3.4 2.5-2.4-3.4-.4Z");

    /// <summary>On its ribbon, as heroes wear it.</summary>
    public static readonly VectorIcon Medal = new VectorIcon("medal")
        .Fill("M5 2h5.2l1.8 3.6L13.8 2H19l-3.7 6.6H8.7Z")
        .Fill("M12 9.6a6.2 6.2 0 1 0 .01 0ZM12 13.2a2.6 2.6 0 1 1-.01 0Z");

    /// <summary>As the thing itself looks: a disc with an eight-sided middle.</summary>
    public static readonly VectorIcon FairToken = new VectorIcon("fair token")
        .Fill("M12 2.5a9.5 9.5 0 1 0 0 19a9.5 9.5 0 1 0 0-19ZM16.8 14 14 16.8H10L7.2 14V10L10 7.2H14L16.8 10Z");

    /// <summary>
    /// Both side arcs have sweep 0 and so bend inwards, to x 19.5 and 4.5, as the notches of a
    /// ticket.
    /// </summary>
    public static readonly VectorIcon Ticket = new VectorIcon("ticket")
        .Fill("M2.5 6h19v4a2 2 0 0 0 0 4v4h-19v-4a2 2 0 0 0 0-4ZM13.5 8.5v2h2v-2Zm0 5v2h2v-2Z");

    public static readonly VectorIcon Candle = new VectorIcon("candle")
        .Fill("M12 1c3.6 3.3 4.3 5.3 3.3 7.2A3.7 3.7 0 0 1 8.7 8.2C7.7 6.3 9.2 4.3 12 1Z")
        .Fill("M7.5 11.5h9V22h-9Z");

    /// <summary>With a bedroll and pockets: a handle over a body would be a padlock.</summary>
    public static readonly VectorIcon Backpack = new VectorIcon("backpack")
        .Fill("M5.5 1.8h13a2 2 0 0 1 0 4h-13a2 2 0 0 1 0-4Z")
        .Fill("M6 12.4V9a2 2 0 0 1 2-2h8a2 2 0 0 1 2 2v3.4h-2v2.2h-2.4v-2.2h-3.2v2.2H8v-2.2Z")
        .Fill("M6 13.8h1v1.8h4.4v-1.8h1.2v1.8H17v-1.8h1V20a2 2 0 0 1-2 2H8a2 2 0 0 1-2-2Z")
        .Fill("M4.8 13.5H4a2 2 0 0 0-2 2V20a2 2 0 0 0 2 2h.8ZM19.2 13.5h.8a2 2 0 0 1 2 2V20a2 2 0 0 1-2 2h-.8Z");
}
