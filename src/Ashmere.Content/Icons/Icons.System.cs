/*
 * Adds the icons for controls and settings: arrows, marks, media buttons and messages. Simple
 * signs are strokes, with widths mostly between 2.2 and 3.6, and solid things are fills with gaps
 * for their detail. Some belong in pairs that share numbers, such as Back and Next, Up and Down,
 * or Sound and Muted, so a change to one has to be made in the other to keep them alike.
 */
namespace Ashmere.Content;

public static partial class Icons
{
    public static readonly VectorIcon Close = new VectorIcon("close")
        .Stroke("M6 6 18 18M18 6 6 18", 3.4f);

    public static readonly VectorIcon Back = new VectorIcon("back")
        .Stroke("M14.5 5 7.5 12l7 7", 3.4f);

    /// <summary>
    /// Back mirrored about x 12: its 14.5 and 7.5 become 9.5 and 16.5.
    /// </summary>
    public static readonly VectorIcon Next = new VectorIcon("next")
        .Stroke("M9.5 5l7 7-7 7", 3.4f);

    /// <summary>
    /// Two chevrons 7.5 apart. The line is thinner than that of Next, so that space remains between
    /// them.
    /// </summary>
    public static readonly VectorIcon Skip = new VectorIcon("skip")
        .Stroke("M6.5 7.2l4.8 4.8-4.8 4.8M14 7.2l4.8 4.8-4.8 4.8", 2.35f);

    public static readonly VectorIcon Up = new VectorIcon("up")
        .Stroke("M5 14.5 12 7.5l7 7", 3.4f);

    /// <summary>
    /// Up mirrored about y 12, so 14.5 becomes 9.5 and 7.5 becomes 16.5.
    /// </summary>
    public static readonly VectorIcon Down = new VectorIcon("down")
        .Stroke("M5 9.5l7 7 7-7", 3.4f);

    public static readonly VectorIcon Order = new VectorIcon("order")
        .Stroke("M7.5 4v15M3 14.5 7.5 19l4.5-4.5M16.5 20V5M12 9.5 16.5 5 21 9.5", 2.6f);

    public static readonly VectorIcon Plus = new VectorIcon("plus")
        .Stroke("M12 5v14M5 12h14", 3.6f);

    public static readonly VectorIcon Check = new VectorIcon("check")
        .Stroke("M5 12.5 10 17.5 19.5 7", 3.6f);

    /// <summary>
    /// The sheet behind is only the corner that shows, and keeps 2 units away from the front one on
    /// both sides. The space at the split parts two numbers: 1.51.5 would be read as 1.51 and .5.
    /// </summary>
    public static readonly VectorIcon Copy = new VectorIcon("copy")
        .Fill("M4 2.5h10a1.5 1.5 0 0 1 1.5 1.5v1.5H9A2.5 2.5 0 0 0 6.5 8v8.5H4A1.5 1.5 0 0 1 2.5 15V4A1.5 1.5 0 0 1 4 2.5ZM10 7.5h10a1.5 1.5 0 0 1 1.5 "
            + "1.5v11a1.5 1.5 0 0 1-1.5 1.5H10A1.5 1.5 0 0 1 8.5 20V9A1.5 1.5 0 0 1 10 7.5Z");

    public static readonly VectorIcon Info = new VectorIcon("info")
        .Disc(12, 5.5f, 2.2f)
        .Fill("M8.5 10h5.5v8h2v3H8v-3h2v-5H8.5Z");

    public static readonly VectorIcon Help = new VectorIcon("help")
        .Stroke("M8 8.5a4 4 0 1 1 5.8 3.6c-1.3.7-1.8 1.4-1.8 2.9", 3)
        .Disc(12, 19.5f, 1.9f);

    /// <summary>
    /// Four blocks, and the upright gap of 2 between them is the ribbon. The two loops of the bow
    /// both start at 12,6.5.
    /// </summary>
    public static readonly VectorIcon Gift = new VectorIcon("gift")
        .Fill("M2 7.5h9v4H2ZM13 7.5h9v4h-9ZM3.5 13H11v8.5H3.5ZM13 13h7.5v8.5H13Z")
        .Stroke("M12 6.5C10.5 2 5.5 2.5 7 6.5M12 6.5c1.5-4.5 6.5-4 5 0", 2);

    /// <summary>
    /// Eight teeth in absolute coordinates around 12,12, then a hole of radius 3.6 about the same
    /// point. Both splits fall between an x and its y, so the spaces at their ends must stay.
    /// </summary>
    public static readonly VectorIcon Gear = new VectorIcon("gear")
        .Fill("M9.81 4.93L9.97 2L14.03 2L14.19 4.93L15.45 5.45L17.64 3.5L20.5 6.36L18.55 8.55L19.07 9.81L22 9.97L22 14.03L19.07 14.19L18.55 15.45L20.5 "
            + "17.64L17.64 20.5L15.45 18.55L14.19 19.07L14.03 22L9.97 22L9.81 19.07L8.55 18.55L6.36 20.5L3.5 17.64L5.45 15.45L4.93 14.19L2 14.03L2 9.97L4.93 "
            + "9.81L5.45 8.55L3.5 6.36L6.36 3.5L8.55 5.45ZM12 8.4a3.6 3.6 0 1 0 .01 0Z");

    public static readonly VectorIcon Search = new VectorIcon("search")
        .Ring(10.5f, 10.5f, 6, 3)
        .Stroke("M15.5 15.5 20.5 20.5", 3.6f);

    /// <summary>
    /// The shackle runs down to y 11 while the body starts at 10.5, and this overlap joins them.
    /// </summary>
    public static readonly VectorIcon Lock = new VectorIcon("lock")
        .Stroke("M8 11V8a4 4 0 0 1 8 0v3", 2.8f)
        .Fill("M5.5 10.5h13a1 1 0 0 1 1 1V20a1.5 1.5 0 0 1-1.5 1.5H6A1.5 1.5 0 0 1 4.5 20v-8.5a1 1 0 0 1 1-1ZM10.8 14v4h2.4v-4Z");

    public static readonly VectorIcon Pause = new VectorIcon("pause")
        .Box(6, 4, 4.2f, 16, 1.6f)
        .Box(13.8f, 4, 4.2f, 16, 1.6f);

    public static readonly VectorIcon Play = new VectorIcon("play")
        .Fill("M7 4.2v15.6L20 12Z");

    /// <summary>
    /// The arc runs clockwise about 12,12 from the right almost all the way round, and the head
    /// fills the opening at the upper right.
    /// </summary>
    public static readonly VectorIcon Reload = new VectorIcon("reload")
        .Stroke("M19 12a7 7 0 1 1-2.2-5.1", 3)
        .Fill("M20.5 2.5v7h-7Z");

    public static readonly VectorIcon Sound = new VectorIcon("sound")
        .Fill("M3 9h4l6-5v16l-6-5H3Z")
        .Stroke("M16.5 8.5c1.8 2 1.8 5 0 7M19.3 6c3 3.4 3 8.6 0 12", 2.3f);

    /// <summary>
    /// The waves are those of Sound. The speaker is cut in pieces instead of being drawn whole: at
    /// x 12 it stops at y 8.2 and goes on at 11.4, which leaves a gap along the upper side of the
    /// bar.
    /// </summary>
    public static readonly VectorIcon Muted = new VectorIcon("muted")
        .Fill("M3 9h3.2L3 12.2ZM12 8.2V4L8.6 6.7ZM12 11.4V20l-4.3-4.3Z")
        .Stroke("M16.5 8.5c1.8 2 1.8 5 0 7M19.3 6c3 3.4 3 8.6 0 12", 2.3f)
        .Stroke("M4 20.5 20.5 3.5", 2.8f);

    public static readonly VectorIcon Edit = new VectorIcon("edit")
        .Fill("M3.5 20.5 4.7 15.3 8.7 19.3ZM5.8 14.2 14.3 5.7 18.3 9.7 9.8 18.2ZM15.4 4.6 16.6 3.4a1.7 1.7 0 0 1 2.4 0L20.6 5a1.7 1.7 0 0 1 0 2.4L19.4 8.6Z");

    public static readonly VectorIcon Music = new VectorIcon("music")
        .Fill("M9 4.5 20 2v3.6L11.5 7.6V18A3.6 3.6 0 1 1 9 14.6Z")
        .Disc(16.8f, 15.5f, 3.2f)
        .Box(17.6f, 4, 2.4f, 12, 0);

    public static readonly VectorIcon Send = new VectorIcon("send")
        .Fill("M2.5 4 22 12 2.5 20l2.5-6.7 8-1.3-8-1.3Z");

    /// <summary>
    /// No width is given for the plus, so it takes the one VectorIcon uses by itself, as does the
    /// ring of Globe.
    /// </summary>
    public static readonly VectorIcon Invite = new VectorIcon("invite")
        .Disc(9, 7.5f, 4)
        .Fill("M2 20.5v-2.5c0-3.5 3-5 7-5s7 1.5 7 5v2.5Z")
        .Stroke("M19 6v6M16 9h6");

    public static readonly VectorIcon Mail = new VectorIcon("mail")
        .Fill("M2.5 5h19l-9.5 8Z")
        .Fill("M2.5 8 12 16l9.5-8v11h-19Z");

    public static readonly VectorIcon Report = new VectorIcon("report")
        .Box(4.5f, 3, 2.6f, 18.5f, 1.3f)
        .Fill("M8.2 4h12l-3 4.5 3 4.5h-12Z");

    /// <summary>A place on the map that isn't as it should be.</summary>
    public static readonly VectorIcon WrongPlace = new VectorIcon("wrongplace")
        .Fill("M12 1.5a8 8 0 0 0-8 8c0 5.7 8 13 8 13s8-7.3 8-13a8 8 0 0 0-8-8ZM10.4 4.8h3.2l-.5 6h-2.2ZM10.4 12.4h3.2v2.9h-3.2Z");

    public static readonly VectorIcon Globe = new VectorIcon("globe")
        .Ring(12, 12, 8.5f)
        .Stroke("M3.8 12h16.4M12 3.5c-4.5 5-4.5 12 0 17 4.5-5 4.5-12 0-17", 2.2f);

    /// <summary>
    /// The frame is left open at the upper right, where the arrow goes out.
    /// </summary>
    public static readonly VectorIcon Link = new VectorIcon("link")
        .Stroke("M10 14 19.5 4.5M12.5 4.5h7v7", 3)
        .Stroke("M18 15v4.5H4.5V6H9", 2.8f);

    /// <summary>
    /// Each m4.3 counts from the start of the square before it, which puts the squares at x 6.5,
    /// 10.8 and 15.1.
    /// </summary>
    public static readonly VectorIcon Chat = new VectorIcon("chat")
        .Fill("M4 3.5h16A2 2 0 0 1 22 5.5v9a2 2 0 0 1-2 2h-8.5L6 21v-4.5H4a2 2 0 0 1-2-2v-9a2 2 0 0 1 2-2ZM6.5 8.7v2.6h2.6V8.7Zm4.3 0v2.6h2.6V8.7Zm4.3 0v2.6h2.6V8.7Z");

    /// <summary>
    /// The dashes in the middle grow from 1.4 wide at the top to 4 at the bottom, so the road seems
    /// to lead away.
    /// </summary>
    public static readonly VectorIcon Street = new VectorIcon("street")
        .Fill("M8.5 3h2.3L9 21H3.5ZM13.2 3h2.3l5 18H15ZM11.3 4h1.4l.3 4h-2Zm-.5 6h2.4l.3 4.5h-3Zm-.5 6.5h3.4L14 21h-4Z");

    public static readonly VectorIcon Ads = new VectorIcon("ads")
        .Fill("M3 9.5 16 4v14L3 13.5Z")
        .Fill("M6 15.2l3.8 1.3V21H7Z")
        .Stroke("M19 8.5v5", 2.8f);

    public static readonly VectorIcon Video = new VectorIcon("video")
        .Box(2, 5.5f, 13.5f, 13, 2.5f)
        .Fill("M17 10.5 22 7v10l-5-3.5Z");

    /// <summary>
    /// A circle of 4.6 is cut out around 12,13 and a disc of 2.6 put back, leaving a ring of 2.
    /// </summary>
    public static readonly VectorIcon Photo = new VectorIcon("photo")
        .Fill("M4 6.5h3.6L9.2 4h5.6l1.6 2.5H20a2 2 0 0 1 2 2V18a2 2 0 0 1-2 2H4a2 2 0 0 1-2-2V8.5a2 2 0 0 1 2-2ZM12 8.4a4.6 4.6 0 0 0 0 9.2a4.6 4.6 0 0 0 0-9.2Z")
        .Disc(12, 13, 2.6f);

    public static readonly VectorIcon Stop = new VectorIcon("stop")
        .Box(5, 5, 14, 14, 2.5f);

    public static readonly VectorIcon Save = new VectorIcon("save")
        .Fill("M12 2.5 16.8 8h-3v5.5h-3.6V8h-3Z")
        .Fill("M3 12h4.2v4h9.6v-4H21v8a1.5 1.5 0 0 1-1.5 1.5h-15A1.5 1.5 0 0 1 3 20Z");
}
