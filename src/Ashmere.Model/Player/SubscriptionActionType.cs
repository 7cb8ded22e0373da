namespace Ashmere.Model;

public enum SubscriptionActionType
{
    Purchase = 0,
    PlayerSupportGift = 1,
    Reduction = 2,
}
