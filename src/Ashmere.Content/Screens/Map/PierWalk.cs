namespace Ashmere.Content.Screens;

/// <summary>Leads a walker from one end of the landing stage to the other.</summary>
public sealed class PierWalk : SceneComponent
{
    private const float Speed = 1.15f, Pause = 0.7f;

    private float _way;
    private float _pause;

    public Vector3 From { get; set; }

    public Vector3 To { get; set; }

    /// <summary>Until it is told to go.</summary>
    public bool Waits { get; set; }

    public void Go() => Waits = false;

    /// <summary>Begins at the other end.</summary>
    public void TurnRound()
    {
        (From, To) = (To, From);
        Begin();
    }

    protected override void OnEnable()
    {
        Get<Animator>()!.SetBool("map", true);
        Begin();
    }

    protected override void OnFrame()
    {
        _pause -= World.Clock.UnscaledDelta;
        Move(Waits || _pause > 0 ? 0 : Speed * World.Clock.UnscaledDelta);
    }

    private void Begin()
    {
        (_way, _pause) = (0, Pause);
        Move(0);
    }

    private void Move(float step)
    {
        var whole = Vector3.Distance(From, To);
        _way = MathF.Min(_way + step, whole);
        Transform.LocalPosition = Vector3.Lerp(From, To, _way / whole);
        var way = To - From;
        // Who waits looks back at himself.
        Transform.LocalRotation = Angles.ToRotation(0, Waits ? 196 : float.RadiansToDegrees(MathF.Atan2(way.X, way.Z)));
        Get<Animator>()!.SetFloat("MoveSpeed", step > 0 && _way < whole ? 0.45f : 0);
    }
}
