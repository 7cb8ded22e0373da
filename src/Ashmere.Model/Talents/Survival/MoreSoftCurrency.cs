/*
 * Limits the raise that RewardTalent performs to soft currency.
 */
namespace Ashmere.Model;

public sealed class MoreSoftCurrency : RewardTalent
{
    protected override bool IsRaised(string itemId) => itemId == CurrencyHelpers.SoftCurrency;
}
