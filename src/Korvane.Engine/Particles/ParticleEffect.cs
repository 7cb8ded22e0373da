namespace Korvane.Engine;

using System.Numerics;

/// <summary>A cloud of small flat shapes that live for a moment: dust, sparks, leaves, coins.</summary>
public sealed class ParticleEffect : SceneComponent
{
    private const float TurnPerSecond = 4, SettlingPerSecond = 12;

    /// <summary>From one way to lie flat to the next.</summary>
    private const float HalfTurn = MathF.PI / Particle.PitchShare;

    private Particle[] _live = [];
    private float _debt, _playing;
    private bool _finished = true;

    public int MostParticles { get; set; } = 200;
    public Color StartColor { get; set; } = Color.White;

    /// <summary>What the colour turns into at the end of a life.</summary>
    public Color EndColor { get; set; } = new(1, 1, 1, 0);

    public Vector2 StartSize { get; set; } = new(0.1f, 0.1f);
    public Vector2 StartSpeed { get; set; } = new(1, 1);
    public Vector2 Lifetime { get; set; } = new(1, 1);

    /// <summary>The size at the end of a life, as a share of the first.</summary>
    public float Growth { get; set; } = 1;

    /// <summary>The share of a life that passes before the size changes.</summary>
    public float GrowsFrom { get; set; }

    public float Gravity { get; set; }

    /// <summary>The half angle, in degrees, around the object's up axis into which particles fly. 180 is everywhere.</summary>
    public float Spread { get; set; } = 180;

    /// <summary>Particles begin in a ball of this size.</summary>
    public float Radius { get; set; }

    /// <summary>The largest size, as a share of the distance to the eye. What comes nearer fades, and is gone at twice that.</summary>
    public float MostInSight { get; set; } = float.PositiveInfinity;

    public float Rate { get; set; }
    public int Burst { get; set; }

    /// <summary>How long the effect emits; with <see cref="Loops"/> it begins again.</summary>
    public float Duration { get; set; } = 1;

    public bool Loops { get; set; }
    public bool PlaysOnEnable { get; set; } = true;

    /// <summary>Particles move with the object.</summary>
    public bool Local { get; set; }

    /// <summary>A solid that each particle shows; without one it is a flat disc.</summary>
    public Mesh? Mesh { get; set; }

    /// <summary>What falls comes to rest at the height of this object. Only for particles that fly through the world.</summary>
    public SceneObject? Floor { get; set; }

    public bool Playing { get; private set; }
    public int Count { get; private set; }

    /// <summary>The live particles, to read and to rewrite until the next frame.</summary>
    public Span<Particle> Live => _live.AsSpan(0, Count);

    /// <summary>Once, when the last particle of a play is gone.</summary>
    public event Action<ParticleEffect>? Finished;

    /// <summary>What a particle has become by its age.</summary>
    public float SizeOf(in Particle particle) => particle.Size * (1 + (Growth - 1) * MathF.Max(particle.Age / particle.Lifetime - GrowsFrom, 0) / (1 - GrowsFrom));

    public Color ColorOf(in Particle particle) => Color.Lerp(particle.Color, EndColor, particle.Age / particle.Lifetime);

    /// <summary>What is seen of it from that far away.</summary>
    public Color ColorOf(in Particle particle, float distance)
    {
        var color = ColorOf(particle);
        float size = SizeOf(particle), most = MostInSight * distance;
        return size > most ? color.WithAlpha(color.A * MathF.Max(2 - size / most, 0)) : color;
    }

    public void Play()
    {
        Playing = true;
        _finished = false;
        _playing = _debt = 0;
        Emit(Burst);
    }

    /// <summary>Emits no more; what lives goes on, unless it is cleared.</summary>
    public void Stop(bool clear = false)
    {
        Playing = false;
        if (clear)
            Count = 0;
    }

    public void Emit(int count)
    {
        for (var i = 0; i < count && Count < MostParticles; i++)
            Emit(Fresh());
    }

    public void Emit(in Particle particle)
    {
        if (Count >= MostParticles)
            return;
        if (Count == _live.Length)
            Array.Resize(ref _live, Math.Clamp(Count * 2, 16, Math.Max(MostParticles, 16)));
        _live[Count++] = particle;
        _finished = false;
    }

    protected internal override void OnEnable()
    {
        World.Use<ParticleService>().Effects.Add(this);
        if (PlaysOnEnable)
            Play();
    }

    protected internal override void OnDisable()
    {
        World.Use<ParticleService>().Effects.Remove(this);
        Stop(clear: true);
        _finished = true;
    }

    internal void Advance(float seconds)
    {
        if (Playing)
        {
            _playing += seconds;
            _debt += Rate * seconds;
            var due = (int)_debt;
            _debt -= due;
            Emit(due);
            if (_playing >= Duration)
            {
                if (Loops)
                {
                    _playing -= Duration;
                    Emit(Burst);
                }
                else
                {
                    Playing = false;
                }
            }
        }

        var floor = Floor.Alive() is { } ground ? ground.Transform.Position.Y : float.MinValue;
        var thickness = Mesh == null ? 0 : (Mesh.Max.Y - Mesh.Min.Y) / 2;
        var kept = 0;
        for (var i = 0; i < Count; i++)
        {
            var particle = _live[i];
            particle.Remaining -= seconds;
            if (particle.Remaining <= 0)
                continue;
            particle.Velocity.Y -= Gravity * seconds;
            particle.Position += particle.Velocity * seconds;
            var rest = floor + thickness * SizeOf(particle);
            if (particle.Position.Y > rest)
                particle.Turn += TurnPerSecond * seconds;
            else
                (particle.Position.Y, particle.Velocity, particle.Turn) = (rest, Vector3.Zero, LieDown(particle.Turn, SettlingPerSecond * seconds));
            _live[kept++] = particle;
        }

        Count = kept;
        if (Count > 0 || Playing || _finished)
            return;
        _finished = true;
        Finished?.Invoke(this);
    }

    private static float LieDown(float turn, float step) => Math.Clamp(MathF.Round(turn / HalfTurn) * HalfTurn, turn - step, turn + step);

    private Particle Fresh()
    {
        var lifetime = Chance.Range(Lifetime.X, Lifetime.Y);
        var way = Direction();
        var place = way * (Radius * Chance.Value);
        if (!Local)
        {
            way = Vector3.Transform(way, Transform.Rotation);
            place = Transform.ToWorld(place);
        }

        return new Particle
        {
            Position = place,
            Velocity = way * Chance.Range(StartSpeed.X, StartSpeed.Y),
            Color = StartColor,
            Size = Chance.Range(StartSize.X, StartSize.Y),
            Lifetime = lifetime,
            Turn = lifetime * 50,
            Remaining = lifetime,
        };
    }

    private Vector3 Direction()
    {
        var up = Chance.Range(MathF.Cos(Spread * MathF.PI / 180), 1f);
        var around = Chance.Range(0, 2 * MathF.PI);
        var flat = MathF.Sqrt(MathF.Max(1 - up * up, 0));
        return new Vector3(flat * MathF.Cos(around), up, flat * MathF.Sin(around));
    }
}
