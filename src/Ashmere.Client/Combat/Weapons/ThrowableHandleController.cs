/*
 * Makes the lever of a thrown object fly off: DetachHandle starts a routine that waits a tenth of
 * a second, then hands a push and a spin to ComeOff.
 */
namespace Ashmere.Combat;

/// <summary>The lever: nobody holds it any more, and it springs off.</summary>
public sealed class ThrowableHandleController : ThrowablePart
{
    private const float TorqueMultiplier = 100, ForwardForceMultiplier = 3.5f, UpwardForceMultiplier = 3.5f, RightForceMultiplier = 2, WaitTime = 0.1f;

    public void DetachHandle() => StartRoutine(SpringOff());

    private IEnumerator SpringOff()
    {
        yield return Wait.Seconds(WaitTime);
        var up = Vector3.Transform(Vector3.UnitY, Transform.Rotation);
        // Vary is drawn anew for each term, so the forward push lies between 3.15 and 3.85 and the
        // direction scatters too.
        ComeOff(
            Transform.Forward * (ForwardForceMultiplier * Vary) + up * (UpwardForceMultiplier * Vary) + Transform.Right * (RightForceMultiplier * Vary),
            Transform.Right * (TorqueMultiplier * Vary));
    }
}
