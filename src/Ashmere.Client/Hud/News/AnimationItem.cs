namespace Ashmere.UX;

/// <summary>What one step of the news column moves.</summary>
public enum AnimationItem
{
    OpenSingle = 0,
    CloseSingle = 1,
    OpenCategory = 2,
    CloseCategory = 3,
    MoveOutSingle = 4,
    MoveBackSingle = 5,
}
