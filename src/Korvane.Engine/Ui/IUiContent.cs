namespace Korvane.Engine;

/// <summary>A component whose rectangle needs a certain room: a text, or a row of other rectangles.</summary>
public interface IUiContent
{
    /// <summary>
    /// Along x (axis 0) or y (axis 1). Widths are dealt out before heights are asked for, so a height may depend on
    /// the width that the rectangle has.
    /// </summary>
    (float Min, float Preferred) Measure(int axis);
}
