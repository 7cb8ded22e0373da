namespace Korvane.Engine;

/// <summary>
/// Turns everything down for a moment when it would be too loud, and back up slowly: a blast is heard because the rest makes
/// room, and no sample is bent. To be in time it hears the sound <see cref="Delay"/> pairs ahead.
/// </summary>
internal sealed class SoundLimiter
{
    /// <summary>Two milliseconds.</summary>
    public const int Delay = 2 * Stretch;

    private const int Stretch = 48;

    // What lies between two samples may be a little louder than both.
    private const float Loudest = 0.76f, SecondsToRecover = 0.1f;
    private const float Recovery = Stretch / (SecondsToRecover * SoundOutput.Rate);

    private float[] _now = new float[2 * Stretch], _next = new float[2 * Stretch], _coming = new float[2 * Stretch];
    private int _at;
    private float _from = 1, _to = 1, _mostForNext = 1;

    public void Limit(Span<float> sound)
    {
        foreach (ref var value in sound)
        {
            _coming[_at] = value;
            value = _now[_at] * (_from + (_to - _from) * _at / _now.Length);
            if (++_at == _now.Length)
                GoOn();
        }
    }

    /// <summary>Within a stretch the gain moves in a line, of which each end suits the stretches on both sides of it.</summary>
    private void GoOn()
    {
        (_now, _next, _coming, _at) = (_next, _coming, _now, 0);
        float mostForNow = _mostForNext, peak = 0;
        foreach (var value in _next)
            peak = MathF.Max(peak, MathF.Abs(value));
        _mostForNext = peak > Loudest ? Loudest / peak : 1;
        (_from, _to) = (_to, MathF.Min(MathF.Min(mostForNow, _mostForNext), _to + Recovery));
    }
}
