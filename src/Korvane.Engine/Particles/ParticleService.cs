namespace Korvane.Engine;

/// <summary>Moves the particles of a world; the renderer draws <see cref="Effects"/>.</summary>
public sealed class ParticleService : WorldService
{
    public LiveList<ParticleEffect> Effects { get; } = new();

    protected internal override void OnAttach() => World.Every(FramePhase.Animation, Advance);

    private void Advance()
    {
        foreach (var effect in Effects)
            effect.Guard(static c => ((ParticleEffect)c).Advance(c.World.Clock.Delta));
    }
}
