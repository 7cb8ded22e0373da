/*
 * Carries a number of uses with its maximum, compared by value.
 */
namespace Ashmere.UX;

public sealed record UsageIndicatorData(int Uses, int MaxUses);
