namespace Ashmere.UX.Popup;

/// <summary>Where the rewards that a screen shows come from. They are peeked at first and claimed then.</summary>
public interface IRewardProvider
{
    int GetGachaCount();

    GachaModel? PeekNextGacha();

    /// <summary>Gives the next reward to the player.</summary>
    void ClaimNextGacha();

    /// <summary>Whether the rewards were bought.</summary>
    bool IsIAPProvider();
}
