namespace Ashmere.Content.Screens;

using Korvane.Sdk.Audio;

/// <summary>
/// The player's wounds: jaws at both sides of the picture. They snap with each blow, stay further in the less health is left,
/// and beat like a heart when the end is near.
/// </summary>
public sealed class WoundFrame : SceneComponent
{
    private const string Heart = "Combat/Heartbeat";

    /// <summary>From here on the player hears his own heart.</summary>
    private const float HeardFrom = 0.7f;
    private const float RestingShare = 0.6f, SnapSeconds = 0.22f, BeatsFrom = 0.5f, HeartBeat = 1.1f;

    private float _depth, _velocity;
    private bool _isHeard;

    public required UiRect Left { get; set; }
    public required UiRect Right { get; set; }

    /// <summary>How far the longest tooth reaches into the picture.</summary>
    public float Length { get; set; }

    /// <summary>From 0 to 1.</summary>
    public float Health
    {
        get;
        set
        {
            if (value < field)
                (_depth, _velocity) = (1, 0);
            field = value;
        }
    } = 1;

    protected override void OnFrame()
    {
        float lost = 1 - Math.Clamp(Health, 0, 1), beat = lost > BeatsFrom ? 0.12f * MathF.Sin((float)World.Clock.Time / HeartBeat * MathF.Tau) : 0;
        LetHear(lost is > HeardFrom and < 1);
        _depth = Smooth.Damp(_depth, RestingShare * lost * (1 + beat), ref _velocity, SnapSeconds, World.Clock.Delta);
        Left.Owner.Active = Right.Owner.Active = _depth > 0.01f;
        var aside = Length * (1 - _depth);
        Left.AnchoredPosition = new Vector2(-aside, 0);
        Right.AnchoredPosition = new Vector2(aside, 0);
    }

    protected override void OnDisable() => LetHear(false);

    private void LetHear(bool heart)
    {
        if (heart == _isHeard || AudioEventManager.Instance is not { } sounds)
            return;
        _isHeard = heart;
        if (heart)
            sounds.PlayEvent(Heart);
        else
            sounds.StopEvent(Heart);
    }
}
