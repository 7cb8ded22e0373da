namespace Korvane.Engine;

using System.Numerics;

/// <summary>Plays one sound at a time, from everywhere or from where its object is.</summary>
public sealed class SoundSource : SceneComponent
{
    private const float BehindTakes = 0.8f, SpeedOfSound = 343;

    private SoundVoice? _voice;
    private float? _distance;
    private float _approach;

    public SoundClip? Clip { get; set; }
    public float Volume { get; set; } = 1;

    /// <summary>2 plays an octave higher, in half the time. Below 0 it counts as its opposite.</summary>
    public float Pitch { get; set; } = 1;

    /// <summary>From −1, left, to 1, right.</summary>
    public float Pan { get; set => field = Math.Clamp(value, -1, 1); }

    public bool Loops { get; set; }
    public bool Mute { get; set; }
    public bool PlaysOnEnable { get; set; }

    /// <summary>When too much is to be heard at once, the highest numbers fall silent first.</summary>
    public int Priority { get; set; } = 128;

    /// <summary>0 is heard the same everywhere, 1 from its place in the world.</summary>
    public float SpatialBlend { get; set; }

    public SoundRolloff Rolloff { get; set; }

    /// <summary>As loud as it gets within this distance.</summary>
    public float MinDistance { get; set; } = 1;
    public float MaxDistance { get; set; } = 500;

    /// <summary>How much higher it is heard while it comes nearer, and lower while it goes away: 1 as in the world, 0 not at all.</summary>
    public float DopplerLevel { get; set; } = 1;

    /// <summary>How wide a sound with a place spreads, in degrees: 180 comes from both sides alike.</summary>
    public float Spread { get; set; }

    public SoundGroup? Group { get; set; }

    public bool IsPlaying => _voice is { Finished: false };

    /// <summary>Seconds of the clip that have been played.</summary>
    public float Time => _voice == null || Clip == null ? 0 : (float)(_voice.Position / Clip.Rate);

    /// <summary>
    /// How long its clip takes, in seconds: a second of silence where nobody hears it, and no end as long as it is still
    /// being made.
    /// </summary>
    public double Length => Clip == null ? 0 : Clip.Measured ? Clip.WholeLength : World.Use<SoundOutput>().Unheard ? 1 : double.PositiveInfinity;

    public void Play(double delay = 0) => PlayAt(delay <= 0 ? 0 : World.Use<SoundService>().Time + delay);

    /// <summary>Begins exactly at a time of <see cref="SoundService.Time"/>; one in the past is now.</summary>
    public void PlayAt(double time)
    {
        Stop();
        if (Clip is null || !AtWork)
            return;
        var output = World.Use<SoundOutput>();
        // Music is to begin in time.
        if (Clip.Next != null && !output.Unheard)
            Clip.Request();
        (_distance, _approach) = (null, 0);
        _voice = new SoundVoice(Clip, time, Group, output);
        World.Use<SoundService>().Start(this, _voice);
    }

    /// <summary>Ends what plays now at a time of <see cref="SoundService.Time"/>.</summary>
    public void StopAt(double time) => _voice?.StopAt(time);

    public void Stop()
    {
        _voice?.Stop();
        _voice = null;
    }

    protected internal override void OnEnable()
    {
        if (PlaysOnEnable)
            Play();
    }

    protected internal override void OnDisable() => Stop();

    /// <summary>How loud it is on both sides, and how fast it runs.</summary>
    internal void Place(SoundVoice voice, Transform? ears)
    {
        float gain = Mute ? 0 : MathF.Max(Volume, 0) * (Group?.Gain ?? 1), pan = Pan, clear = 1, pitch = MathF.Abs(Pitch);
        if (SpatialBlend > 0 && ears != null)
        {
            var way = Transform.Position - ears.Position;
            var distance = way.Length();
            gain *= 1 - SpatialBlend + SpatialBlend * Fade(distance);
            way /= MathF.Max(distance, 1e-3f);
            pan = Math.Clamp(pan + Vector3.Dot(way, ears.Right) * (1 - Spread / 180) * SpatialBlend, -1, 1);
            // The head is in the way of what is behind it.
            clear = 1 - BehindTakes * SpatialBlend * Math.Clamp(-Vector3.Dot(way, ears.Forward), 0, 1);
            pitch *= Shift(distance);
        }

        // Both sides together stay equally loud wherever the sound is.
        var angle = (pan + 1) * MathF.PI / 4;
        voice.Set(gain * MathF.Cos(angle) * MathF.Sqrt(2), gain * MathF.Sin(angle) * MathF.Sqrt(2), clear, pitch, Loops, Priority);
    }

    private float Shift(float distance)
    {
        var delta = World.Clock.UnscaledDelta;
        // Whoever moves a source may do so only every few frames.
        if (_distance is { } before && delta > 0)
            _approach = Smooth.Approach(_approach, (before - distance) / delta, 0.2f, delta);
        _distance = distance;
        // Nothing is as fast as its sound: it was put elsewhere.
        return SpeedOfSound / (SpeedOfSound - Math.Clamp(DopplerLevel * SpatialBlend * _approach, -SpeedOfSound / 2, SpeedOfSound / 2));
    }

    private float Fade(float distance)
    {
        if (distance <= MinDistance)
            return 1;
        return Rolloff == SoundRolloff.Linear
            ? Math.Clamp(1 - (distance - MinDistance) / MathF.Max(MaxDistance - MinDistance, 1e-3f), 0, 1)
            : MinDistance / MathF.Min(distance, MaxDistance);
    }
}

public enum SoundRolloff
{
    /// <summary>Half as loud at twice the distance, as in the open.</summary>
    Logarithmic,

    /// <summary>Silent at the maximum distance.</summary>
    Linear,
}
