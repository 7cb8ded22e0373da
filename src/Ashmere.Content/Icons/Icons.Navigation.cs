/*
 * Adds the icons for the main parts of the game, such as cards, map and shop. Where one thing
 * stands behind another, only the part that shows is drawn, with a gap along the front one, so
 * nothing relies on the order in which shapes are painted.
 */
namespace Ashmere.Content;

public static partial class Icons
{
    public static readonly VectorIcon Social = new VectorIcon("social")
        .Disc(8, 7.5f, 3.5f)
        .Fill("M1.5 20v-2.5C1.5 14 4 12.5 8 12.5s6.5 1.5 6.5 5V20Z")
        .Disc(16.5f, 8.5f, 2.8f)
        .Fill("M16.6 20v-3c0-2-.7-3.3-1.8-4.3 4-.6 7.7.8 7.7 4.3v3Z");

    /// <summary>One of them.</summary>
    public static readonly VectorIcon Person = new VectorIcon("person")
        .Disc(12, 7, 4)
        .Fill("M4 21v-2.8C4 14.4 7 12.6 12 12.6s8 1.8 8 5.6V21Z");

    public static readonly VectorIcon Cards = new VectorIcon("cards")
        .Fill("M3.5 21V9.5A5.5 5.5 0 0 1 10 4.1 8 8 0 0 0 7.5 10v11Z")
        .Fill("M9.5 21V9A6 6 0 0 1 21.5 9V21ZM12.5 16h6v2h-6Z");

    /// <summary>
    /// Neighbouring panels slope in opposite directions, which makes the folds, and stand 1.5
    /// apart: 2 to 8, 9.5 to 14.5 and 16 to 22.
    /// </summary>
    public static readonly VectorIcon Map = new VectorIcon("map")
        .Fill("M2 6.5 8 4v14l-6 2.5Z")
        .Fill("M9.5 4 14.5 6.5v14l-5-2.5Z")
        .Fill("M16 6.5 22 4v14l-6 2.5Z");

    /// <summary>The player's own errands.</summary>
    public static readonly VectorIcon Quests = new VectorIcon("quests")
        .Stroke("M3.4 6.4 5.8 8.8 10 3.8", 2.8f)
        .Stroke("M14 6.5H20.4", 3.2f)
        .Stroke("M3.4 17.4 5.8 19.8 10 14.8", 2.8f)
        .Stroke("M14 17.5H20.4", 3.2f);

    /// <summary>What the guild does together.</summary>
    public static readonly VectorIcon Board = new VectorIcon("board")
        .Fill("M5 2.5h14a1.5 1.5 0 0 1 1.5 1.5v17.5L16 19l-4 2.5L8 19l-4.5 2.5V4A1.5 1.5 0 0 1 5 2.5ZM7 7v2.4h10V7Zm0 5v2.4h6.5V12Z");

    /// <summary>
    /// The awning's three arcs are 6.6, 6.8 and 6.6 wide and so cover the 20 units from x 22 back
    /// to 2.
    /// </summary>
    public static readonly VectorIcon Shop = new VectorIcon("shop")
        .Fill("M4 3h16l2 6a3.3 3.3 0 0 1-6.6 0 3.4 3.4 0 0 1-6.8 0A3.3 3.3 0 0 1 2 9Z")
        .Fill("M4 14.2c2 .3 3.6-.3 4.7-1.3 1.8 1.7 4.8 1.7 6.6 0 1.1 1 2.7 1.6 4.7 1.3V21h-5v-4.5H9V21H4Z");
}
