namespace Korvane.Engine;

/// <summary>
/// What a rectangle, or anything below it, has to do again. Who marks a rectangle marks all above it too, so the
/// passes find their work from the top and leave clean subtrees alone.
/// </summary>
[Flags]
internal enum Stale : byte
{
    None = 0,
    Picture = 1,

    /// <summary>The places and sizes of children along each axis.</summary>
    ArrangeX = 2,
    ArrangeY = 4,
    Arrange = ArrangeX | ArrangeY,

    /// <summary>The rectangle's own minimum and preferred size along each axis.</summary>
    MeasureX = 8,
    MeasureY = 16,
    All = Picture | Arrange | MeasureX | MeasureY,
}
