namespace Ashmere.UX.Popup;

public enum CardPhase
{
    /// <summary>Still in the chest.</summary>
    Undefined = 0,

    /// <summary>On the way to its place.</summary>
    SpawnCards = 1,

    Interactive = 2,
    Dismissed = 3,
}
