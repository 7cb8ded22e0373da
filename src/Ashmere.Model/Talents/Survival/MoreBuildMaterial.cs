/*
 * Limits the raise that RewardTalent performs to building materials.
 */
namespace Ashmere.Model;

public sealed class MoreBuildMaterial : RewardTalent
{
    protected override bool IsRaised(string itemId) => CurrencyHelpers.IsBuildingMaterial(itemId);
}
