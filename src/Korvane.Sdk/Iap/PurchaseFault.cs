namespace Korvane.Sdk.Iap;

/// <summary>Why a purchase did not come about.</summary>
public enum PurchaseFault
{
    Canceled = 0,
    Failed = 1,
}
