namespace Ashmere.UX;

/// <summary>What lies over the screen behind the messages.</summary>
public enum TopFeedDimmerType
{
    None = 0,
    Normal = 1,
    TopHalf = 2,
    BottomHalf = 3,
}
