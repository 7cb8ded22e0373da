namespace Korvane.Engine;

using System.Numerics;

/// <summary>
/// A letter or an icon ready to draw as <see cref="UiElementKind.Glyph"/>. Lengths are in em (icons: in icon sizes) and
/// want multiplying by the size.
/// </summary>
/// <param name="Picture">Holds the distance field; null when there is nothing to draw, as for a space.</param>
/// <param name="Source">Left, top, right, bottom in the picture, from 0 to 1.</param>
/// <param name="Offset">From the pen on the baseline to the lower left corner, y up.</param>
/// <param name="Size">Of the drawn rectangle, which is larger than the letter so that outlines fit.</param>
/// <param name="Advance">How far the pen moves on.</param>
public readonly record struct Glyph(Picture? Picture, Vector4 Source, Vector2 Offset, Vector2 Size, float Advance);
