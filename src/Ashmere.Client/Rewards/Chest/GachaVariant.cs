namespace Ashmere.UX.Popup;

public enum GachaVariant
{
    /// <summary>Dealt face down out of a chest.</summary>
    Reward = 0,

    /// <summary>Dealt face up, and waits for a tap.</summary>
    Stash = 1,

    /// <summary>Flies past the player's eyes to where it belongs.</summary>
    Burst = 2,
}
