/*
 * Moves linearly between its ends by the eased fraction, clamped to 0 to 1.
 */
namespace Korvane.Sdk.Math;

public sealed class AnimatedFloat(float startPos, float endPos, float duration)
    : AnimatedValue<float>(startPos, endPos, duration)
{
    public override float GetValue() => Start + (End - Start) * GetFraction();
}
