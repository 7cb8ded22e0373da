namespace Ashmere.Content.Sounds;

using System.Buffers;

/// <summary>
/// A sound in the making. Each step adds a layer: struck bodies, moving air or water, tones, strings. Times are seconds
/// from the start, gains about 1.
/// </summary>
public sealed class SoundSketch(float seconds, int seed = 0, int rate = SoundOutput.Rate)
{
    // Shapes are asked once for this many samples.
    private const int Step = 16;

    /// <summary>What has been this soft for this many steps is over.</summary>
    private const float Inaudible = 1e-4f;
    private const int MostPause = 150;

    private float[] _samples = new float[(int)(seconds * rate)];
    private uint _random = (uint)seed * 2654435761 + 12345;

    /// <summary>Hits a body that rings in several tones.</summary>
    public SoundSketch Strike(float at, float gain, float frequency, ReadOnlySpan<Mode> body)
    {
        foreach (var mode in body)
        {
            var turn = MathF.Tau * frequency * mode.Ratio / rate;
            if (turn > 3)
                continue;
            var keep = MathF.Exp(-6.9f / (mode.Fade * rate));
            float turned = 2 * keep * MathF.Cos(turn), kept = -keep * keep;
            float last = 0, now = gain * mode.Gain * MathF.Sin(turn) * keep;
            int from = (int)(at * rate), to = Math.Min(_samples.Length, from + (int)(mode.Fade * 1.3f * rate));
            for (var i = from + 1; i < to; i++)
            {
                _samples[i] += now;
                (last, now) = (now, turned * now + kept * last);
            }
        }

        return this;
    }

    /// <summary>Air, water, sand, cloth: noise around a frequency that may move.</summary>
    /// <param name="width">1 is broad, 0.1 almost whistles.</param>
    public SoundSketch Noise(float at, float gain, Shape loudness, Shape frequency, float width = 0.8f)
    {
        float low = 0, band = 0, level = 0;
        var pause = 0;
        for (int i = (int)(at * rate), start = i; i < _samples.Length && pause < MostPause; i += Step)
        {
            var time = (float)(i - start) / rate;
            float goal = gain * loudness(time), climb = (goal - level) / Step;
            pause = goal < Inaudible ? pause + 1 : 0;
            float g = MathF.Tan(MathF.PI * MathF.Min(frequency(time) / rate, 0.45f)), a = 1 / (1 + g * (g + width));
            for (var j = i; j < Math.Min(i + Step, _samples.Length); j++)
            {
                var high = (NextNoise() - (g + width) * band - low) * a;
                var middle = g * high + band;
                band = g * high + middle;
                var bottom = g * middle + low;
                low = g * middle + bottom;
                _samples[j] += middle * width * (level += climb);
            }
        }

        return this;
    }

    /// <summary>A tone whose pitch may move.</summary>
    /// <param name="edge">0 is as round as a whistle, 1 as sharp as a bowed string.</param>
    public SoundSketch Tone(float at, float gain, Shape loudness, Shape frequency, float edge = 0)
    {
        float phase = 0, level = 0;
        var pause = 0;
        for (int i = (int)(at * rate), start = i; i < _samples.Length && pause < MostPause; i += Step)
        {
            var time = (float)(i - start) / rate;
            float goal = gain * loudness(time), climb = (goal - level) / Step;
            pause = goal < Inaudible ? pause + 1 : 0;
            var turn = frequency(time) / rate;
            for (var j = i; j < Math.Min(i + Step, _samples.Length); j++)
            {
                var round = MathF.Sin(phase * MathF.Tau);
                _samples[j] += (edge == 0 ? round : round + (Saw(phase, turn) - round) * edge) * (level += climb);
                phase += turn;
                phase -= MathF.Floor(phase);
            }
        }

        return this;
    }

    /// <summary>A plucked string.</summary>
    /// <param name="softness">0 is plucked with a nail, 1 with a thumb.</param>
    public SoundSketch Pluck(float at, float gain, float frequency, float fade, float softness = 0.5f)
    {
        // Each round takes something of the highs. High strings have more rounds, so it takes less of them.
        var blend = 0.5f * MathF.Min(1, 300 / frequency);
        // What isn't a whole sample of the string's length is made up by the filter that tunes it.
        var length = rate / frequency - blend;
        var whole = (int)length;
        float rest = length - whole, tuning = (1 - rest) / (1 + rest);
        var line = new float[whole];
        float smooth = 0;
        for (var pass = 0; pass < 2; pass++)
        {
            for (var i = 0; i < whole; i++)
                line[i] = smooth += ((pass == 0 ? NextNoise() : line[i]) - smooth) * (1 - 0.85f * softness);
        }

        // A string that is pulled aside at a fifth of its length; noise alone would leave some notes without their lowest tone.
        for (var i = 0; i < whole; i++)
            line[i] += 0.5f * MathF.Min(5f * i / whole, 1.25f * (1 - (float)i / whole));
        float mean = line.Average(), loudest = line.Max(value => MathF.Abs(value - mean));
        for (var i = 0; i < whole; i++)
            line[i] = (line[i] - mean) / loudest;
        float keep = MathF.Exp(-6.9f / (fade * frequency)), last = 0, lastIn = 0, lastOut = 0;
        var to = Math.Min(_samples.Length, (int)((at + fade * 1.2f) * rate));
        for (int i = (int)(at * rate), place = 0; i < to; i++, place = (place + 1) % whole)
        {
            _samples[i] += line[place] * gain;
            var soft = keep * (line[place] + (last - line[place]) * blend);
            last = line[place];
            lastOut = tuning * (soft - lastOut) + lastIn;
            lastIn = soft;
            line[place] = lastOut;
        }

        return this;
    }

    /// <summary>Takes away what is above a frequency that may move.</summary>
    public SoundSketch Muffle(Shape frequency)
    {
        float one = 0, two = 0;
        for (var i = 0; i < _samples.Length; i++)
        {
            var share = 1 - MathF.Exp(-MathF.Tau * frequency((float)(i / Step * Step) / rate) / rate);
            one += (_samples[i] - one) * share;
            two += (one - two) * share;
            _samples[i] = two;
        }

        return this;
    }

    public SoundSketch Muffle(float frequency) => Muffle(_ => frequency);

    /// <summary>Takes away what is below a frequency.</summary>
    public SoundSketch Thin(float frequency)
    {
        float low = 0, share = 1 - MathF.Exp(-MathF.Tau * frequency / rate);
        for (var i = 0; i < _samples.Length; i++)
            _samples[i] -= low += (_samples[i] - low) * share;
        return this;
    }

    /// <summary>Bends loud moments, which makes them denser and rougher.</summary>
    public SoundSketch Press(float amount)
    {
        for (var i = 0; i < _samples.Length; i++)
            _samples[i] = MathF.Tanh(_samples[i] * amount) / amount;
        return this;
    }

    /// <summary>Puts the sound into a room with wooden walls.</summary>
    /// <param name="size">1 is a chamber, 3 a hall.</param>
    public SoundSketch Room(float share, float size = 1)
    {
        var rented = ArrayPool<float>.Shared.Rent(_samples.Length);
        var room = rented.AsSpan(0, _samples.Length);
        room.Clear();
        foreach (var milliseconds in (ReadOnlySpan<float>)[29.7f, 37.1f, 41.1f, 43.7f])
        {
            var line = new float[(int)(milliseconds * size * rate / 1000)];
            float soft = 0;
            for (int i = 0, place = 0; i < room.Length; i++, place = (place + 1) % line.Length)
            {
                soft += (line[place] - soft) * 0.45f;
                room[i] += line[place] * 0.25f;
                line[place] = _samples[i] + soft * 0.74f;
            }
        }

        foreach (var milliseconds in (ReadOnlySpan<float>)[5, 1.7f])
        {
            var line = new float[(int)(milliseconds * size * rate / 1000)];
            for (int i = 0, place = 0; i < room.Length; i++, place = (place + 1) % line.Length)
            {
                var into = room[i] + line[place] * 0.6f;
                room[i] = line[place] - into * 0.6f;
                line[place] = into;
            }
        }

        for (var i = 0; i < room.Length; i++)
            _samples[i] += room[i] * share;
        ArrayPool<float>.Shared.Return(rented);
        return this;
    }

    /// <summary>The layers as they are, for somebody who mixes them himself.</summary>
    public float[] Raw() => _samples;

    /// <summary>Ends without a click, at the loudness that all sounds share.</summary>
    /// <param name="loops">Begins where it ends: its last moments are laid over its first ones.</param>
    public float[] Finish(bool loops = false)
    {
        Thin(30);
        if (loops)
            CloseLoop();
        else
            CutSilence();
        return Loudness.Level(_samples, rate);
    }

    private static float Saw(float phase, float turn)
    {
        var value = 2 * phase - 1;
        if (phase < turn)
            value -= Round(phase / turn);
        else if (phase > 1 - turn)
            value += Round((1 - phase) / turn);
        return value;

        // Rounds off the jump, which would ring otherwise.
        static float Round(float share) => -(1 - share) * (1 - share);
    }

    private float NextNoise()
    {
        _random ^= _random << 13;
        _random ^= _random >> 17;
        _random ^= _random << 5;
        return (int)_random * (1f / int.MaxValue);
    }

    private void CutSilence()
    {
        var loudest = _samples.Max(MathF.Abs);
        var end = Array.FindLastIndex(_samples, value => MathF.Abs(value) > loudest * 0.001f) + 1;
        int fade = Math.Min(end, rate / 100), rise = Math.Min(end, rate / 2000);
        Array.Resize(ref _samples, end);
        for (var i = 0; i < fade; i++)
            _samples[end - 1 - i] *= (float)i / fade;
        for (var i = 0; i < rise; i++)
            _samples[i] *= (float)i / rise;
    }

    private void CloseLoop()
    {
        int overlap = Math.Min(rate / 2, _samples.Length / 4), length = _samples.Length - overlap;
        for (var i = 0; i < overlap; i++)
        {
            var share = (float)i / overlap;
            _samples[i] = _samples[i] * MathF.Sqrt(share) + _samples[length + i] * MathF.Sqrt(1 - share);
        }

        Array.Resize(ref _samples, length);
    }
}
