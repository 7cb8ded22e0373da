namespace Ashmere.UX.Popup;

public enum RewardPopupType
{
    /// <summary>What was won.</summary>
    Basic = 0,

    /// <summary>What was bought.</summary>
    IAP = 1,
}
