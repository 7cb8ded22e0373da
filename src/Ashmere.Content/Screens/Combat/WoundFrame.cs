namespace Ashmere.Content.Screens;

using Korvane.Sdk.Audio;

/// <summary>
/// The player's wounds: jaws at both sides of the picture, and blood that spreads from its edges. They snap with each blow, reach
/// the further in the less health is left, and let go after a while. When the end is near they stay, and beat like a heart.
/// </summary>
public sealed class WoundFrame : SceneComponent
{
    private const string Heart = "Combat/Heartbeat";

    /// <summary>From here on the player hears his own heart.</summary>
    private const float HeardFrom = 0.7f;
    private const float FirstBite = 0.2f, LastBite = 0.85f, SnapSeconds = 0.22f, HoldSeconds = 3, HeartBeat = 1.1f;

    private float _depth, _velocity, _sinceBlow;
    private bool _isHeard;

    public required UiNode Left { get; set; }
    public required UiNode Right { get; set; }
    public required UiGroup Blood { get; set; }

    /// <summary>From 0 to 1.</summary>
    public float Health
    {
        get;
        set
        {
            if (value < field)
                (_depth, _velocity, _sinceBlow) = (1, 0, 0);
            // The next fight begins without the wounds of the last one.
            else if (value >= 1)
                (_depth, _velocity) = (0, 0);
            field = value;
        }
    } = 1;

    /// <summary>Nobody is left beside him, and his last seconds count down.</summary>
    public bool IsAlone { get; set; }

    protected override void OnFrame()
    {
        var lost = 1 - Math.Clamp(Health, 0, 1);
        var beat = lost > HeardFrom ? 0.12f * MathF.Sin((float)World.Clock.Time / HeartBeat * MathF.Tau) : 0;
        LetHear(IsAlone || lost is > HeardFrom and < 1);
        _sinceBlow += World.Clock.Delta;
        var bite = lost > HeardFrom || (lost > 0 && _sinceBlow < HoldSeconds) ? float.Lerp(FirstBite, LastBite, lost) * (1 + beat) : 0;
        _depth = Smooth.Damp(_depth, bite, ref _velocity, SnapSeconds, World.Clock.Delta);
        Left.Active = Right.Active = Blood.Owner.Active = _depth > 0.01f;
        Left.Transform.LocalScale = Right.Transform.LocalScale = new Vector3(_depth, 1, 1);
        Blood.Alpha = _depth;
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
