/*
 * Plays one clip at a time on its owner's rig. Play and Stop only choose the clip; Advance moves
 * the time on, has the clip write a pose, applies it and then raises the events passed. The rig is
 * bound at the first Advance with a clip and kept, so Rig has to be set before.
 */
namespace Korvane.Engine;

/// <summary>Plays single clips by name, where no state machine is needed.</summary>
public sealed class ClipPlayer : SceneComponent, IAnimationValues
{
    private BoundRig? _rig;
    private Pose? _pose;
    private Clip? _clip;
    private float _time;

    public Rig Rig { get; set; } = Rig.Self;
    public List<Clip> Clips { get; init; } = [];

    /// <summary>Played as soon as the object is active.</summary>
    public string? PlayOnEnable { get; set; }

    public bool Unscaled { get; set; }
    public bool Playing => _clip != null;

    /// <summary>Begins the clip; false when there is none of that name.</summary>
    public bool Play(string name)
    {
        _clip = Clips.Find(c => c.Name == name);
        _time = 0;
        return _clip != null;
    }

    public void Stop() => _clip = null;

    float IAnimationValues.GetFloat(string name) => 0;
    bool IAnimationValues.GetBool(string name) => false;
    int IAnimationValues.GetInteger(string name) => 0;

    protected internal override void OnEnable()
    {
        World.Use<AnimationService>().Players.Add(this);
        if (PlayOnEnable != null)
            Play(PlayOnEnable);
    }

    protected internal override void OnDisable() => World.Use<AnimationService>().Players.Remove(this);

    internal void Advance()
    {
        if (_clip is not { } clip)
            return;
        _rig ??= new BoundRig(Rig, Owner);
        _pose ??= _rig.NewPose();
        var before = _time;
        // Counts rounds, not seconds: 0.1 s of a 0.5 s clip adds 0.2. The minimum avoids dividing
        // by zero.
        _time += (Unscaled ? World.Clock.UnscaledDelta : World.Clock.Delta) / Math.Max(clip.Seconds, 1e-4f);
        if (!clip.Loops && _time >= 1)
        {
            _time = 1;
            // Cleared before the events are raised, so a Play called by one of them stands; the
            // local still shows the last pose.
            _clip = null;
        }

        // Rest slots have no part marked as set, so only what the clip writes now is applied.
        _pose.Take(_rig.Rest);
        clip.Function(_pose, clip.Loops ? _time - MathF.Floor(_time) : _time, this);
        _rig.Apply(_pose);
        ClipEvent.Raise(clip, before, _time, Owner);
    }
}
