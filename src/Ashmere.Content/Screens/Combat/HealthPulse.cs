namespace Ashmere.Content.Screens;

/// <summary>
/// The player's own health steps forward with each blow. The first wound of a fight brings it up to his eye, with a beat and red
/// edges, because at the lower edge nobody looks for the reason why he loses.
/// </summary>
public sealed class HealthPulse : SceneComponent
{
    private const float Step = 1.15f, StepSeconds = 0.35f, FirstStep = 1.6f, FirstSeconds = 5, Beat = 0.05f, BeatSeconds = 0.7f, SecondsToMove = 0.12f;

    private float _size = 1, _goal = 1, _left, _velocity;

    public required UiGroup Edge { get; set; }

    /// <summary>From 0 to 1.</summary>
    public float Health
    {
        get;
        set
        {
            // The first wound still has the floor.
            if (value < field && _left < StepSeconds)
                (_goal, _left) = field == 1 ? (FirstStep, FirstSeconds) : (Step, StepSeconds);
            field = value;
        }
    } = 1;

    protected override void OnFrame()
    {
        _left -= World.Clock.Delta;
        var goal = _left > 0 ? _goal + Beat * MathF.Sin(_left / BeatSeconds * MathF.Tau) : 1;
        _size = Smooth.Damp(_size, goal, ref _velocity, SecondsToMove, World.Clock.Delta);
        Transform.LocalScale = new Vector3(_size, _size, 1);
        Edge.Alpha = Math.Clamp((_size - 1) / (Step - 1), 0, 1);
    }
}
