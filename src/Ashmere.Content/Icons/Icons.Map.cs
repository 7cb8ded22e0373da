/*
 * Adds the icons for places, signs and ways of getting about. Most stand alone, but the arrow keys
 * share one outline, Key, which is put into four paths at different starting points. Long paths
 * are split over two literals, and the space at the end of the first belongs to the data.
 */
namespace Ashmere.Content;

public static partial class Icons
{
    /// <summary>
    /// The eyes are circles of two half arcs each. The split falls inside an arc: without the space
    /// before the quote, -4.4 and 0 would run together as -4.40 and the arc would lack a number.
    /// </summary>
    public static readonly VectorIcon Encounter = new VectorIcon("encounter")
        .Fill("M12 2.5c-5 0-8.5 3.3-8.5 8 0 3 1.4 5 3.5 6.3V21h10v-4.2c2.1-1.3 3.5-3.3 3.5-6.3 0-4.7-3.5-8-8.5-8ZM7 10.5a2.2 2.2 0 1 0 4.4 0 2.2 2.2 0 1 0-4.4 "
            + "0Zm5.6 0a2.2 2.2 0 1 0 4.4 0 2.2 2.2 0 1 0-4.4 0ZM9.8 17v4h1.2v-4Zm3.2 0v4h1.2v-4Z");

    /// <summary>Too quiet.</summary>
    public static readonly VectorIcon Hush = new VectorIcon("hush")
        .Stroke("M3 8.5c3-3 6 3 9 0s6-3 9 0M3 15.5c3-3 6 3 9 0s6-3 9 0", 2.8f);

    /// <summary>A house that looks back, so that nobody takes it for a safe one.</summary>
    public static readonly VectorIcon Infested = new VectorIcon("infested")
        .Fill("M12 1.5 23 11h-3v11H4V11H1ZM6.6 10.2V14h4.4v-1.4ZM17.4 10.2V14H13v-1.4ZM7 16.2v3l1.7-1.5 1.6 1.5 1.7-1.5 1.7 1.5 1.6-1.5 1.7 1.5v-3Z");

    /// <summary>
    /// Lid and body leave an empty field from x 9.5 to 14.5 and y 9.5 to 15, which reads as the
    /// clasp.
    /// </summary>
    public static readonly VectorIcon Stash = new VectorIcon("stash")
        .Fill("M3 11V9a5 5 0 0 1 5-5h8a5 5 0 0 1 5 5v2h-6.5V9.5h-5V11Z")
        .Fill("M3 12.8h6.5V15h5v-2.2H21V20H3Z");

    /// <summary>
    /// The door is a notch in the outline, 3.4 wide and open at the bottom, so it needs no hole.
    /// </summary>
    public static readonly VectorIcon Safehouse = new VectorIcon("safehouse")
        .Fill("M12 2.5 22 11h-3v10h-5.3v-5.5h-3.4V21H5V11H2Z");

    public static readonly VectorIcon Bait = new VectorIcon("bait")
        .Disc(12, 7, 3.4f)
        .Stroke("M12 10v11M7 21h10", 2.8f)
        .Stroke("M5.5 3.5c-1.8 2-1.8 5 0 7M18.5 3.5c1.8 2 1.8 5 0 7", 2.4f);

    /// <summary>
    /// A corner radius of 1.4 is half the pole's width of 2.8, which makes its ends round.
    /// </summary>
    public static readonly VectorIcon Rally = new VectorIcon("rally")
        .Box(5, 2.5f, 2.8f, 19, 1.4f)
        .Fill("M9 3.5c4-1.8 6.5 2 11 .3v8.5c-4.5 1.7-7-2.1-11-.3Z");

    /// <summary>A shining street lamp: it leads from light to light.</summary>
    public static readonly VectorIcon Story = new VectorIcon("story")
        .Fill("M12 1.2 18.6 5.4H5.4ZM6.2 6.9H17.8L15.9 14.2H8.1ZM10.2 15.7H13.8V19.6H17V22.6H7V19.6H10.2Z")
        .Stroke("M3 5.4 2 4.8M3.6 10.4H1.9M21 5.4 22 4.8M20.4 10.4H22.1", 2.4f);

    /// <summary>A needle that points up.</summary>
    public static readonly VectorIcon Way = new VectorIcon("way")
        .Fill("M12 2 19.6 21.4 12 16.8 4.4 21.4Z");

    /// <summary>A stone with words on it.</summary>
    public static readonly VectorIcon Terms = new VectorIcon("terms")
        .Fill("M5 19V9A7 7 0 0 1 19 9V19ZM8 8.5h8v2H8Zm0 4h5.5v2H8Z")
        .Box(3, 20, 18, 2.2f);

    /// <summary>
    /// The hood ends at y 10 and the mask begins at 11.5, and the gap between them is the slit for
    /// the eyes.
    /// </summary>
    public static readonly VectorIcon Raider = new VectorIcon("raider")
        .Fill("M12 2.5a6.5 6.5 0 0 0-6.5 6.5v1h13V9A6.5 6.5 0 0 0 12 2.5Z")
        .Fill("M5.5 11.5h3.2l1.3 2h4l1.3-2h3.2c0 5-1.5 9.5-6.5 9.5s-6.5-4.5-6.5-9.5Z");

    /// <summary>
    /// Opposite corners of the needle add up to 24,24, so it turns about the middle of the ring.
    /// </summary>
    public static readonly VectorIcon Compass = new VectorIcon("compass")
        .Ring(12, 12, 9, 2.4f)
        .Fill("M15.8 6.2 13.6 13.6 8.2 17.8 10.4 10.4Z");

    public static readonly VectorIcon Bike = new VectorIcon("bike")
        .Ring(6, 16, 3.8f, 2.4f)
        .Ring(18, 16, 3.8f, 2.4f)
        .Stroke("M6 16l3.5-7h6L18 16M9.5 9l3.5 7H6M14.5 6h2.5", 2.2f);

    /// <summary>
    /// The second foot is the first one moved by 9,6. The space at the split keeps -.8 and 5.5
    /// apart, which would otherwise be read as -.85 and .5.
    /// </summary>
    public static readonly VectorIcon Steps = new VectorIcon("steps")
        .Fill("M4.5 4.5a3 4 0 0 1 6 0c0 2.5-.6 4-.8 5.5H5.3C5.1 8.5 4.5 7 4.5 4.5Zm.9 7h4.2v1.5a2.1 2.1 0 0 1-4.2 0ZM13.5 10.5a3 4 0 0 1 6 0c0 2.5-.6 4-.8 "
            + "5.5h-4.4c-.2-1.5-.8-3-.8-5.5Zm.9 7h4.2V19a2.1 2.1 0 0 1-4.2 0Z");

    /// <summary>
    /// A rounded square of 7 by 7, as 4.2 + 2 × 1.4 = 7. It has only relative commands, so the M
    /// before it places it: M9.9 4.2 gives a key from x 8.5 to 15.5 and y 4.2 to 11.2. The start is
    /// the left end of the top edge, after the corner.
    /// </summary>
    private const string Key = "h4.2a1.4 1.4 0 0 1 1.4 1.4v4.2a1.4 1.4 0 0 1-1.4 1.4h-4.2a1.4 1.4 0 0 1-1.4-1.4v-4.2a1.4 1.4 0 0 1 1.4-1.4Z";

    /// <summary>The four arrow keys, as they lie on a keyboard.</summary>
    public static readonly VectorIcon ArrowKeys = new VectorIcon("arrowkeys")
        .Fill($"M9.9 4.2{Key}M12 5.8 10 9.4H14Z")
        .Fill($"M2.1 12{Key}M2.3 15.5 5.9 17.5V13.5Z")
        .Fill($"M9.9 12{Key}M12 17.4 14 13.8H10Z")
        .Fill($"M17.7 12{Key}M21.7 15.5 18.1 13.5V17.5Z");

    public static readonly VectorIcon Cup = new VectorIcon("cup")
        .Fill("M6.5 3h11v3H21c0 5-2 7-4.2 7.3A5.5 5.5 0 0 1 13.5 16v2.5H17V21H7v-2.5h3.5V16a5.5 5.5 0 0 1-3.3-2.7C5 13 3 11 3 6h3.5Z");

    /// <summary>
    /// Both hands are one bent subpath, around the middle of the circle at 12,12.5.
    /// </summary>
    public static readonly VectorIcon Timer = new VectorIcon("timer")
        .Fill("M12 3a9.5 9.5 0 1 0 .01 0ZM10.7 6.5h2.6V12l3.7 2.2-1.3 2.2-5-3Z");

    public static readonly VectorIcon Survivor = new VectorIcon("survivor")
        .Disc(12, 5.5f, 3.4f)
        .Fill("M7.5 10h9l3-4 2 1.5L17.5 14v8h-11v-8L2.5 7.5l2-1.5Z");

    public static readonly VectorIcon News = new VectorIcon("news")
        .Fill("M3 4h14v14.5a2 2 0 0 0 2 2H5a2 2 0 0 1-2-2ZM5.8 7v3.5h8.4V7Zm0 5.7v1.8h8.4v-1.8Z")
        .Fill("M18.5 8H21v10.5a1.25 1.25 0 0 1-2.5 0Z");

    public static readonly VectorIcon Tag = new VectorIcon("tag")
        .Fill("M3 3h9l9.5 9.5-9 9L3 12ZM7.5 5.5a2 2 0 1 0 .01 0Z");
}
