namespace Ashmere.UX.Popup;

public enum ChestPhase
{
    Undefined = 0,

    /// <summary>Comes into sight.</summary>
    Intro = 1,

    Finished = 2,
}
