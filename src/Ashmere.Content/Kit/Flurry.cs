namespace Ashmere.Content;

/// <summary>
/// Small bits that fly from the middle of their rectangle: sparks, dust, lights that rise. They show from the moment when the
/// component is switched on, and each run looks alike.
/// </summary>
public sealed class Flurry : UiGraphic
{
    private float _time;

    public Flurry() => TakesInput = false;

    public int Count { get; init; } = 24;

    /// <summary>Dealt out in turn.</summary>
    public required Color[] Colors { get; init; }

    /// <summary>Where the bits fly, in degrees from straight up, and how far to either side of that.</summary>
    public float Heading { get; init; }
    public float Spread { get; init; } = 180;

    /// <summary>In units a second, at the start. Air slows them down.</summary>
    public float MinSpeed { get; init; } = 200;
    public float MaxSpeed { get; init; } = 600;
    public float Drag { get; init; } = 1.5f;

    /// <summary>What a second of falling adds.</summary>
    public float Gravity { get; init; }

    public float MinSize { get; init; } = 10;
    public float MaxSize { get; init; } = 24;

    /// <summary>How much larger they are in the end; 0 lets them shrink away.</summary>
    public float Growth { get; init; }

    /// <summary>How long one lives, at most.</summary>
    public float Seconds { get; init; } = 1;

    /// <summary>How long it waits before the first sets out.</summary>
    public float Delay { get; init; }

    /// <summary>Each sets out again as soon as it is gone.</summary>
    public bool Loops { get; init; }

    /// <summary>How far from the middle they may begin.</summary>
    public Vector2 Room { get; init; }

    protected override void OnEnable()
    {
        base.OnEnable();
        _time = -Delay;
    }

    protected override void OnFrame()
    {
        if (!Loops && _time > Seconds)
            return;
        _time += World.Clock.UnscaledDelta;
        Redraw();
    }

    protected override void Paint(UiPainter painter)
    {
        for (var i = 0; i < Count; i++)
        {
            float life = Seconds * (0.6f + 0.4f * Chance(i, 0)), time = _time;
            if (Loops)
            {
                time -= life * Chance(i, 1);
                time = time < 0 ? time : time % life;
            }

            if (time >= 0 && time < life)
                Paint(painter, i, time, time / life);
        }
    }

    private void Paint(UiPainter painter, int bit, float time, float age)
    {
        (var sin, var cos) = MathF.SinCos(float.DegreesToRadians(Heading + Spread * (2 * Chance(bit, 2) - 1)));
        var way = float.Lerp(MinSpeed, MaxSpeed, Chance(bit, 3)) * (1 - MathF.Exp(-Drag * time)) / Drag;
        var size = float.Lerp(MinSize, MaxSize, Chance(bit, 4)) * (Growth > 0 ? 1 + Growth * age : MathF.Sqrt(1 - age));
        var place = painter.Size / 2 + Room * new Vector2(2 * Chance(bit, 5) - 1, 2 * Chance(bit, 6) - 1)
            + new Vector2(sin * way, cos * way - Gravity * time * time / 2);
        // What returns all the time fades in, too.
        var light = Loops ? MathF.Sin(MathF.PI * age) : 1 - age * age;
        var color = Colors[bit % Colors.Length];
        ref var shape = ref painter.Add(UiElementKind.Shape, place - new Vector2(size / 2), new Vector2(size));
        shape.Radii = new Vector4(size / 2);
        shape.Top = shape.Bottom = color.WithAlpha(color.A * light);
    }

    /// <summary>From 0 to 1, the same in every run.</summary>
    private static float Chance(int bit, int question)
    {
        var number = MathF.Sin(bit * 12.9898f + question * 78.233f + 1) * 43758.547f;
        return number - MathF.Floor(number);
    }
}
