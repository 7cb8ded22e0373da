namespace Korvane.Engine;

/// <summary>A sound that is being played. The main thread sets how; the thread that mixes moves it on.</summary>
/// <param name="heard">Otherwise a moment of silence stands in for the clip, which need not be made.</param>
internal sealed class SoundVoice(SoundClip clip, double startTime, bool heard = true)
{
    private static readonly float[] s_silence = new float[SoundOutput.Rate];

    // Loudness changes over this many samples, or it would click.
    private const int RampFrames = 240;
    private readonly float[] _samples = heard ? clip.Samples : s_silence;
    private readonly int _channels = clip.Channels;
    private readonly double _step = (double)clip.Rate / SoundOutput.Rate;
    private volatile float _left, _right, _pitch = 1;
    private volatile bool _loops, _stopping, _finished;
    private float _nowLeft, _nowRight;
    private bool _begun;

    /// <summary>Frames of the clip that have been played.</summary>
    public double Position { get; private set; }
    public bool Finished => _finished || _stopping;
    public bool Gone => _finished;
    public int Priority { get; private set; }

    public void Stop() => _stopping = true;

    public void Set(float left, float right, float pitch, bool loops, int priority)
    {
        (_left, _right, _pitch, _loops) = (left, right, pitch, loops);
        Priority = priority;
    }

    /// <summary>Adds its next stretch to what others play. Without a place to put it, the time passes all the same.</summary>
    public void Mix(Span<float> into, int frames, double time, bool audible)
    {
        int from = _begun ? 0 : (int)Math.Clamp(Math.Round((startTime - time) * SoundOutput.Rate), 0, frames);
        if (from == frames)
        {
            _finished |= _stopping;
            return;
        }

        float left = _stopping || !audible ? 0 : _left, right = _stopping || !audible ? 0 : _right;
        if (!_begun)
            (_begun, _nowLeft, _nowRight) = (true, left, right);
        double step = _step * _pitch;
        int length = _samples.Length / _channels;
        if (length == 0)
        {
            _finished = true;
            return;
        }

        if (into.IsEmpty || (left + right + _nowLeft + _nowRight == 0))
        {
            Position += step * (frames - from);
            _finished |= _stopping;
        }
        else
        {
            int ramp = Math.Min(from + RampFrames, frames);
            float slopeLeft = (left - _nowLeft) / (ramp - from), slopeRight = (right - _nowRight) / (ramp - from);
            for (int i = from; i < frames && (Position < length || _loops); i++)
            {
                if (Position >= length)
                    Position %= length;
                int at = (int)Position;
                int next = at + 1 < length ? at + 1 : _loops ? 0 : at;
                float share = (float)(Position - at);
                float l, r;
                if (_channels == 1)
                {
                    l = r = _samples[at] + (_samples[next] - _samples[at]) * share;
                }
                else
                {
                    l = _samples[at * 2] + (_samples[next * 2] - _samples[at * 2]) * share;
                    r = _samples[at * 2 + 1] + (_samples[next * 2 + 1] - _samples[at * 2 + 1]) * share;
                }

                if (i < ramp)
                    (_nowLeft, _nowRight) = (_nowLeft + slopeLeft, _nowRight + slopeRight);
                into[i * 2] += l * _nowLeft;
                into[i * 2 + 1] += r * _nowRight;
                Position += step;
            }

            (_nowLeft, _nowRight) = (left, right);
            _finished |= _stopping;
        }

        if (Position < length)
            return;
        if (_loops)
            Position %= length;
        else
            _finished = true;
    }
}
