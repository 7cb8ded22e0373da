/*
 * Blends two rotations with a normalized linear blend, driven by the eased, clamped fraction.
 */
namespace Korvane.Sdk.Math;

using System.Numerics;

public sealed class AnimatedQuaternion(Quaternion startPos, Quaternion endPos, float duration)
    : AnimatedValue<Quaternion>(startPos, endPos, duration)
{
    public override Quaternion GetValue() => Quaternion.Lerp(Start, End, GetFraction());
}
