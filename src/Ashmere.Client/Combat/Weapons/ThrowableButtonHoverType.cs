namespace Ashmere.UX.UserInput;

/// <summary>Where the finger that throws is, seen from the button.</summary>
public enum ThrowableButtonHoverType
{
    None = 0,

    /// <summary>It hasn't left the button yet.</summary>
    InitialOnButtonHover = 1,

    /// <summary>It has come back: lifted here, it throws nothing.</summary>
    OnButtonHover = 2,
    OffButtonHover = 3,
}
