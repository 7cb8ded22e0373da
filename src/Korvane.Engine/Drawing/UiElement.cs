namespace Korvane.Engine;

using System.Numerics;

/// <summary>
/// One thing that a canvas draws: a rounded rectangle, a piece of a picture or a glyph. Sizes are canvas units; the
/// axes turn them into pixels of the canvas's target, y up from the lower left.
/// </summary>
public struct UiElement
{
    public UiElementKind Kind;

    /// <summary>The lower left corner in pixels, and how far one unit to the right and one up lead from there.</summary>
    public Vector2 Origin, AxisX, AxisY;

    public Vector2 Size;

    /// <summary>Corner radii: upper left, upper right, lower right, lower left.</summary>
    public Vector4 Radii;

    /// <summary>The fill runs from the upper to the lower colour. Pictures and glyphs are multiplied by it.</summary>
    public Color Top, Bottom;

    /// <summary>A line inside the edge of a shape; around a glyph, its outline.</summary>
    public float Border;

    public Color BorderColor;

    /// <summary>Above 0 the edge fades over this many units to either side: shadows and glows.</summary>
    public float Softness;

    /// <summary>Above 0, only this part of a full turn about the middle shows, clockwise from the top: gauges.</summary>
    public float Sweep;

    /// <summary>How much of its colour the element has lost, from 0 to 1.</summary>
    public float Grey;

    /// <summary>What part of the picture or of the glyph atlas: left, top, right, bottom from 0 to 1.</summary>
    public Vector4 Source;

    public Picture? Picture;

    /// <summary>Nothing outside these pixels is drawn: left, bottom, right, top.</summary>
    public Vector4 Clip;

    /// <summary>
    /// What something else covers anyway needn't be drawn: left, bottom, right, top in units from the lower left corner.
    /// </summary>
    public Vector4 Covered;
}

public enum UiElementKind : byte
{
    Shape,
    Picture,

    /// <summary>From a distance field: 0.5 (128) is the edge, and the picture's alpha channel holds it.</summary>
    Glyph,
}
