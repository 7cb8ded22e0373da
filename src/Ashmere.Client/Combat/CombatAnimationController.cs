namespace Ashmere.Combat;

using ObjectPool;

/// <summary>Tells an actor's animator how it moves.</summary>
public class CombatAnimationController : PoolableBehaviour
{
    private const float SpeedMultiplier = 0.5f, DampTime = 0.15f;

    private Vector2 _movementDirection;
    private Vector3 _lastPosition;
    private float _lastSpeed;

    protected ActorNavigationModel? Navigation { get; private set; }

    protected Animator? Animation { get; private set; }

    public override void Resurrect(bool newInstance)
    {
        Navigation = null;
        Animation = null;
        _movementDirection = Vector2.Zero;
        _lastSpeed = 0;
    }

    public virtual void Init(ActorNavigationModel? navigation, Animator animation)
    {
        Navigation = navigation;
        Animation = animation;
        _lastPosition = Transform.Position;
    }

    /// <summary>In the actor's own space; it turns over gradually.</summary>
    public void SetMovementDirection(float directionX, float directionY) =>
        _movementDirection = Normalize(Normalize(new Vector2(directionX, directionY)) + _movementDirection);

    public void ForceStateMachineUpdate() => Animation!.Evaluate(0);

    public void SetCutsceneAnimation(string animation, bool animationActive) => Animation!.SetBool(animation, animationActive);

    public void AdvanceCutscene(int selectedPath)
    {
        Animation!.SetInteger("advanceCutscenePath", selectedPath);
        Animation.SetTrigger("advanceCutscene");
    }

    public void TriggerTalentAnimation(string talentId) => Animation!.SetTrigger("talent" + talentId);

    protected override void OnFrame() => UpdateSpeed();

    protected virtual void UpdateSpeed()
    {
        var delta = World.Clock.Delta;
        if (Animation == null || delta <= 0)
            return;
        var speed = Vector3.Distance(_lastPosition, Transform.Position) / delta;
        var shown = _movementDirection * ((speed + _lastSpeed) * 0.5f * SpeedMultiplier);
        Animation.SetFloat("speedX", shown.X, DampTime, delta);
        Animation.SetFloat("speedY", shown.Y, DampTime, delta);
        (_lastPosition, _lastSpeed) = (Transform.Position, speed);
    }

    private static Vector2 Normalize(Vector2 way) => way.LengthSquared() < 1e-10f ? Vector2.Zero : Vector2.Normalize(way);
}
