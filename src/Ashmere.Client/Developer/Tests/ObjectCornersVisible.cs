namespace Ashmere.Test;

/// <summary>Which corners of an element are on the screen.</summary>
public readonly record struct ObjectCornersVisible(bool BottomLeft, bool TopLeft, bool TopRight, bool BottomRight)
{
    public bool Fully => BottomLeft && TopLeft && TopRight && BottomRight;

    /// <summary>Something of its upper and of its lower edge.</summary>
    public bool Partially => (BottomLeft || BottomRight) && (TopLeft || TopRight);
}
