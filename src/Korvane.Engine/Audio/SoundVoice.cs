namespace Korvane.Engine;

/// <summary>A sound that is being played. The main thread sets how; the thread that mixes moves it on.</summary>
/// <param name="output">Where nobody hears it, a moment of silence stands in for the clip, which need not be made.</param>
internal sealed class SoundVoice(SoundClip clip, double startTime, SoundGroup? group, SoundOutput output)
{
    private static readonly float[] s_silence = new float[SoundOutput.Rate];

    // Loudness changes over this many samples, or it would click.
    private const int RampFrames = 240;
    private readonly bool _unheard = output.Unheard;
    private readonly int _channels = clip.Channels;
    private readonly double _step = (double)clip.Rate / SoundOutput.Rate;
    private SoundClip _clip = clip;
    private float[]? _samples;
    private volatile float _left, _right, _pitch = 1, _clear = 1;
    private volatile bool _loops, _stopping, _finished;
    private float _nowLeft, _nowRight, _softLeft, _softRight;
    private double _endTime = double.PositiveInfinity;
    private bool _begun;

    public string Name { get; } = clip.Name;
    public SoundGroup? Group => group;

    /// <summary>Frames of the clip that have been played.</summary>
    public double Position { get; private set; }
    public bool Finished => _finished || _stopping;
    public bool Gone => _finished;
    public int Priority { get; private set; }

    public void Stop() => _stopping = true;

    public void StopAt(double time) => Volatile.Write(ref _endTime, time);

    /// <param name="clear">1 lets everything through; what is less is duller.</param>
    public void Set(float left, float right, float clear, float pitch, bool loops, int priority)
    {
        (_left, _right, _clear, _pitch, _loops) = (left, right, clear, pitch, loops);
        Priority = priority;
    }

    /// <summary>Adds its next stretch to what others play. Without a place to put it, the time passes all the same.</summary>
    public void Mix(Span<float> into, int frames, double time, bool audible)
    {
        _stopping |= time + (double)frames / SoundOutput.Rate >= Volatile.Read(ref _endTime);
        var from = _begun ? 0 : (int)Math.Clamp(Math.Round((startTime - time) * SoundOutput.Rate), 0, frames);
        // What ends before anything of it was heard needs no last stretch.
        if (from < frames && !(_stopping && _samples == null))
        {
            float left = _stopping || !audible ? 0 : _left, right = _stopping || !audible ? 0 : _right;
            if (!_begun)
                (_begun, _nowLeft, _nowRight) = (true, left, right);
            // Music that is switched off isn't made. What nobody heard when it began stays silent, also if somebody listens now.
            if (_unheard || ((into.IsEmpty || left + right + _nowLeft + _nowRight == 0) && _clip.Measured))
                Pass(frames - from);
            else if (Fetch())
                Add(into, from, frames, left, right);
            else if (_clip.Next != null)
                // Others keep time with it. What is short begins late rather than without its beginning.
                Pass(frames - from);
        }

        _finished |= _stopping;
    }

    private void Add(Span<float> into, int from, int frames, float left, float right)
    {
        if (into.IsEmpty)
        {
            Pass(frames - from);
            return;
        }

        var ramp = Math.Min(from + RampFrames, frames);
        float slopeLeft = (left - _nowLeft) / (ramp - from), slopeRight = (right - _nowRight) / (ramp - from), clear = _clear;
        var samples = _samples!;
        var length = samples.Length / _channels;
        var step = _step * _pitch;
        for (var i = from; i < frames; i++)
        {
            if (Position >= length)
            {
                if (!GoOn())
                    break;
                if (!Fetch())
                {
                    Pass(frames - i);
                    break;
                }

                samples = _samples!;
                length = samples.Length / _channels;
            }

            var at = (int)Position;
            var next = at + 1 < length ? at + 1 : _loops && _clip.Next == null ? 0 : at;
            var share = (float)(Position - at);
            float l, r;
            if (_channels == 1)
            {
                l = r = samples[at] + (samples[next] - samples[at]) * share;
            }
            else
            {
                l = samples[at * 2] + (samples[next * 2] - samples[at * 2]) * share;
                r = samples[at * 2 + 1] + (samples[next * 2 + 1] - samples[at * 2 + 1]) * share;
            }

            if (clear < 1)
            {
                l = _softLeft += (l - _softLeft) * clear;
                r = _softRight += (r - _softRight) * clear;
            }

            if (i < ramp)
                (_nowLeft, _nowRight) = (_nowLeft + slopeLeft, _nowRight + slopeRight);
            into[i * 2] += l * _nowLeft;
            into[i * 2 + 1] += r * _nowRight;
            Position += step;
        }

        (_nowLeft, _nowRight) = (left, right);
        if (Position >= length && _samples == samples)
            GoOn();
    }

    /// <summary>Nobody hears these frames.</summary>
    private void Pass(int frames)
    {
        Position += _step * _pitch * frames;
        while (!_finished && Position >= Length && GoOn())
        {
        }
    }

    private int Length => _unheard ? s_silence.Length : _clip.Frames;

    /// <summary>Whether the samples are there. Those that follow are asked for in time.</summary>
    private bool Fetch()
    {
        if (_samples != null)
            return true;
        _samples = _unheard ? s_silence : output.Recorder != null ? _clip.Samples : _clip.Request();
        if (_samples != null && !_unheard && output.Recorder == null)
            _clip.Next?.Request();
        _finished |= _samples is { Length: 0 };
        return _samples is { Length: > 0 };
    }

    /// <summary>At the end of the samples: from their beginning, or to the next ones. False when it is over.</summary>
    private bool GoOn()
    {
        var length = Length;
        if (_clip.Next is { } next && !_unheard)
        {
            _clip.Forget();
            (_clip, _samples, Position) = (next, null, Position - length);
            return true;
        }

        if (_loops && length > 0)
        {
            Position %= length;
            return true;
        }

        _finished = true;
        return false;
    }
}
