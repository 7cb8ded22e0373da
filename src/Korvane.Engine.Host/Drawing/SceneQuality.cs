namespace Korvane.Engine.Host;

/// <summary>
/// Where the processor draws, gives the 3D world as many pixels as a frame has time for: smooth edges in quiet scenes, a
/// steady picture in crowded ones.
/// </summary>
internal sealed class SceneQuality
{
    private const int Frames = 30;

    /// <summary>A step up nearly doubles the work, so there is room between both limits, and no going to and fro.</summary>
    private const double Slow = 0.030, Fast = 0.012;

    private static readonly float[] s_scales = [0.7f, 1, 1.5f, 2];
    private int _step = 1, _frames, _slow, _fast;

    public float Scale => s_scales[_step];

    /// <summary>Another place comes, which may be much fuller than the last.</summary>
    public void Forget() => (_step, _frames, _slow, _fast) = (Math.Min(_step, 1), 0, 0, 0);

    /// <summary>Takes in how long a frame took. What most of the last half second says counts, not a single hitch.</summary>
    public void Learn(double seconds)
    {
        _slow += seconds > Slow ? 1 : 0;
        _fast += seconds < Fast ? 1 : 0;
        if (++_frames < Frames)
            return;
        if (_slow > Frames / 2)
            _step = Math.Max(_step - 1, 0);
        else if (_fast > Frames * 9 / 10)
            _step = Math.Min(_step + 1, s_scales.Length - 1);
        _frames = _slow = _fast = 0;
    }
}
