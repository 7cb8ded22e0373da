namespace Ashmere.Content.Effects;

/// <summary>One kind of particle in an effect, as a recipe. Sizes, speeds and lives vary by a third to either side.</summary>
public sealed record Emitter(Color From, Color To)
{
    public int Burst { get; init; }
    public float Rate { get; init; }
    public bool Loops { get; init; }

    /// <summary>Seconds from one burst to the next, when it loops.</summary>
    public float Every { get; init; } = 1;

    public float Size { get; init; } = 0.1f;
    public float Speed { get; init; } = 1;
    public float Life { get; init; } = 0.5f;
    public float Growth { get; init; } = 1;
    public float GrowsFrom { get; init; }
    public float Gravity { get; init; }
    public float Spread { get; init; } = 180;

    /// <summary>Particles begin in a ball of this size.</summary>
    public float Radius { get; init; }

    /// <summary>Flies along the forward axis and not up.</summary>
    public bool Forward { get; init; }

    public Mesh? Mesh { get; init; }

    public static SceneObject Combine(string name, params ReadOnlySpan<Emitter> emitters)
    {
        var effect = new SceneObject(name);
        foreach (var emitter in emitters)
            effect.AddChild(emitter.Create());
        return effect;
    }

    private SceneObject Create()
    {
        var emitter = new SceneObject("Emitter");
        if (Forward)
            emitter.Transform.LocalRotation = Angles.ToRotation(90, 0);
        emitter.Add(new ParticleEffect
        {
            StartColor = From,
            EndColor = To,
            Burst = Burst,
            Rate = Rate,
            Loops = Loops,
            StartSize = Vary(Size),
            StartSpeed = Vary(Speed),
            Lifetime = Vary(Life),
            Growth = Growth,
            GrowsFrom = GrowsFrom,
            Gravity = Gravity,
            Spread = Spread,
            Radius = Radius,
            Mesh = Mesh,
            Duration = Loops ? Every : 0.05f,
        });
        return emitter;
    }

    private static Vector2 Vary(float value) => new(value * 0.67f, value * 1.33f);
}
