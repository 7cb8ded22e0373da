/*
 * Pushes the pin off to its left at once, spinning, and lets ComeOff remove it.
 */
namespace Ashmere.Combat;

/// <summary>Is pulled before the throw.</summary>
public sealed class ThrowablePinController : ThrowablePart
{
    private const float TorqueMultiplier = 50;

    public void DetachPin() => ComeOff(-Transform.Right * Vary, -Transform.Forward * (TorqueMultiplier * Vary));
}
