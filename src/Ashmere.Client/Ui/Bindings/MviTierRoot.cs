/*
 * Hands a PopupTierData to a PopupTierRoot, the tier count before the current tier and the fill
 * last; null throws.
 */
namespace Ashmere.UX;

/// <summary>How many tiers are done.</summary>
public sealed class MviTierRoot : ValueBinding
{
    public PopupTierRoot Target { get; set; } = null!;

    public override void Changed(object? oldValue, object? newValue)
    {
        var tiers = (PopupTierData)newValue!;
        Target.InitializeTierCount(tiers.Count);
        Target.SetCurrentTier(tiers.Current, immediately: false);
        Target.FillCurrentPoint = tiers.FillCurrentPoint;
    }
}
