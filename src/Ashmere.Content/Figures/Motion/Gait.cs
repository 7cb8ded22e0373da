namespace Ashmere.Content.Figures.Motion;

/// <summary>
/// Steps that hold the ground at any speed and in any direction: while a foot stands, it moves back under the body just as
/// fast as the body moves ahead.
/// </summary>
/// <param name="Speed">In metres a second.</param>
/// <param name="Heading">Where the steps lead, in the figure's own x and z.</param>
public readonly record struct Gait(float Speed, Vector2 Heading)
{
    /// <summary>How high the feet are lifted, in metres.</summary>
    public float Lift { get; init; } = 0.1f;

    /// <summary>What share of a round each foot stands.</summary>
    public float Standing { get; init; } = 0.6f;

    /// <summary>From 0 to 1: how much the right foot is dragged.</summary>
    public float Limp { get; init; }

    /// <summary>Degrees by which the feet turn on the spot.</summary>
    public float Turning { get; init; }

    /// <summary>The game counts the speed of figures in halves of metres a second.</summary>
    public const float GameSpeed = 0.5f;

    /// <summary>How long one round of two steps is.</summary>
    public static float Stride(float speed) => 0.7f + 0.5f * speed;

    public static Gait From(IAnimationValues values)
    {
        var speed = new Vector2(values.GetFloat("speedX"), values.GetFloat("speedY"));
        var length = speed.Length();
        var run = Run(length / GameSpeed);
        return new Gait(length / GameSpeed, length > 1e-3f ? speed / length : Vector2.UnitY)
        {
            Lift = 0.09f + 0.12f * run,
            Standing = 0.6f - 0.22f * run,
            Turning = values.GetFloat("turning") * 14 * (1 - MathF.Min(length * 4, 1)),
        };
    }

    /// <summary>Rounds a second for a clip of one second.</summary>
    public static float Pace(IAnimationValues values)
    {
        var gait = From(values);
        return MathF.Max(gait.Speed / Stride(gait.Speed), MathF.Abs(gait.Turning) * 0.06f);
    }

    /// <summary>0 for walking, 1 for running.</summary>
    public static float Run(float speed) => Math.Clamp((speed - 1.8f) / 1.4f, 0, 1);

    public void PlaceFeet(Stance body, float phase)
    {
        PlaceFoot(body, 0, phase, Limp);
        PlaceFoot(body, 3, phase + 0.5f, 0);
    }

    private void PlaceFoot(Stance body, byte side, float phase, float limp)
    {
        phase -= MathF.Floor(phase);
        float way, lift, pitch;
        if (phase < Standing)
        {
            var t = phase / Standing;
            way = 0.5f - t;
            // The heel lands first and leaves first.
            pitch = t < 0.15f ? -16 * (1 - t / 0.15f) : t > 0.7f ? 28 * (t - 0.7f) / 0.3f : 0;
            lift = MathF.Max(pitch, 0) * 0.0022f;
        }
        else
        {
            var t = (phase - Standing) / (1 - Standing);
            way = Smooth.Ease(t) - 0.5f;
            pitch = 28 + (10 - 54 * t) * MathF.Min(t * 3, 1);
            lift = MathF.Sin(t * MathF.PI) * Lift * (1 - 0.85f * limp) + 0.06f * (1 - t);
        }

        var length = Stride(Speed) * Standing * MathF.Min(Speed * 3, 1) / body.Size;
        var turn = -way * 2 * Turning;
        pitch *= MathF.Min(Speed * 2, 1) * (Heading.Y >= -0.1f ? 1 : -0.4f) * (1 - limp);
        body.Foot(side, new Vector3(Heading.X * way * length, MathF.Max(lift, 0), Heading.Y * way * length), pitch, turn + limp * 24);
    }
}
