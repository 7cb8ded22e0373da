/*
 * Moves a vector along the straight line between its ends by the eased fraction.
 */
namespace Korvane.Sdk.Math;

using System.Numerics;

public sealed class AnimatedVector3(Vector3 startPos, Vector3 endPos, float duration)
    : AnimatedValue<Vector3>(startPos, endPos, duration)
{
    public override Vector3 GetValue() => Vector3.Lerp(Start, End, GetFraction());
}
