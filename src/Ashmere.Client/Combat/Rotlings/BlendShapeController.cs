/*
 * Moves a face's eyes towards random targets and closes them briefly at random intervals. Restart
 * picks the first target and starts a blink; from then on OnFrame compares the world clock with
 * the stored times, picks anew when one is due, and eases the face towards the result. X and Y of
 * the face's Eyes hold the gaze, Z how far they are closed.
 */
namespace Ashmere.Combat;

using ObjectPool;

/// <summary>Eyes that wander, and blink.</summary>
public sealed class BlendShapeController : PoolableBehaviour
{
    private const float EyeRotationTimeMin = 0.5f, EyeRotationTimeMax = 2, EyeBlinkTimeWaitMin = 0.5f, EyeBlinkTimeWaitMax = 5, EyeBlinkTimeMin = 0.025f,
        EyeBlinkTimeMax = 0.1f, TurningTime = 0.1f;

    /// <summary>How far an eye can go in its socket, aside and up, in metres.</summary>
    private static readonly Vector2 s_range = new(0.012f, 0.008f);

    private FigureView? _face;
    private Vector3 _target, _turning;
    private double _nextLook, _nextBlink, _blinkEnd;
    private float _blinkTime, _closing;

    public bool BlendShapeBlinking { get; set; } = true;

    public override void Resurrect(bool newInstance)
    {
        // The face is looked up once per instance and kept when the pool reuses it.
        if (newInstance)
            _face = Owner.GetBelow<FigureView>(includeInactive: true);
    }

    public override void Restart()
    {
        LookElsewhere();
        Blink();
    }

    protected override void OnFrame()
    {
        if (_face == null)
            return;
        (var now, var delta) = (World.Clock.Time, World.Clock.Delta);
        if (now >= _nextLook)
            LookElsewhere();
        if (now >= _nextBlink)
            Blink();
        var eyes = Smooth.Damp(_face.Eyes, _target, ref _turning, TurningTime, delta);
        // The step above also pulled Z towards 0, so it is replaced here, starting from the face's
        // untouched value. Half the blink time as smoothing makes short blinks quicker: 0.1
        // seconds gives 0.05.
        eyes.Z = Smooth.Damp(_face.Eyes.Z, BlendShapeBlinking && now < _blinkEnd ? 1 : 0, ref _closing, _blinkTime / 2, delta);
        _face.Eyes = eyes;
    }

    private void LookElsewhere()
    {
        _target = new Vector3(Chance.Range(-s_range.X, s_range.X), Chance.Range(-s_range.Y, s_range.Y), 0);
        _nextLook = World.Clock.Time + Chance.Range(EyeRotationTimeMin, EyeRotationTimeMax);
    }

    private void Blink()
    {
        _blinkTime = Chance.Range(EyeBlinkTimeMin, EyeBlinkTimeMax);
        _blinkEnd = World.Clock.Time + _blinkTime;
        // The wait counts from the start of the blink. Its minimum of 0.5 seconds exceeds the
        // longest blink of 0.1, so blinks don't overlap.
        _nextBlink = World.Clock.Time + Chance.Range(EyeBlinkTimeWaitMin, EyeBlinkTimeWaitMax);
    }
}
