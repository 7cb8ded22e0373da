namespace Ashmere.Combat;

/// <summary>What comes off something that is thrown, and is soon gone.</summary>
public abstract class ThrowablePart : SceneComponent
{
    private const float LooseSeconds = 2;

    /// <summary>Each throw is a little different.</summary>
    protected static float Vary => Chance.Range(0.9f, 1.1f);

    /// <param name="spin">In radians a second.</param>
    protected void ComeOff(Vector3 impulse, Vector3 spin)
    {
        Transform.SetParent(null, keepWorld: true);
        var body = Get<Body>()!;
        body.Kinematic = false;
        body.AddImpulse(impulse);
        body.AngularVelocity = spin;
        StartRoutine(Vanish());
    }

    private IEnumerator Vanish()
    {
        yield return Wait.Seconds(LooseSeconds);
        Owner.Destroy();
    }
}
