/*
 * Picks one of two opacities by a bound bool and applies it through MviAlpha.Set.
 */
namespace Ashmere.UX;

public sealed class MviAlphaBool : ValueBinding
{
    public float OnTrue { get; set; } = 1;
    public float OnFalse { get; set; } = 1;

    public override void Changed(object? oldValue, object? newValue) => MviAlpha.Set(Owner, (bool)newValue! ? OnTrue : OnFalse);
}
