namespace Korvane.Engine;

/// <summary>What shows beyond the edge of a picture.</summary>
public enum PictureWrap
{
    /// <summary>The last pixel, on and on.</summary>
    Clamp,

    /// <summary>The picture again.</summary>
    Repeat,

    /// <summary>The picture again, every other time mirrored.</summary>
    Mirror,

    /// <summary>The mirrored picture, and then its last pixel.</summary>
    MirrorOnce,
}
