namespace Ashmere.UX;

public enum TransitionStyle
{
    None = 0,

    /// <summary>Newcomers rise from below and push the others up.</summary>
    PushUp = 1,
}
