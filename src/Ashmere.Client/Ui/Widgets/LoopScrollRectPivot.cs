namespace Ashmere.UX;

/// <summary>Which end of an endless row stays where it is when it opens.</summary>
public enum LoopScrollRectPivot
{
    Center = 0,
    Left = 1,
    Right = 2,
}
