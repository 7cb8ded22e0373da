namespace Ashmere.Client.Services;

using Korvane.Sdk.Logging;

/// <summary>Lets the animations of an object play particles: their events call this by name.</summary>
public sealed class ParticleBuddy : SceneComponent
{
    private static readonly ILog s_log = LogManager.GetLogger<ParticleBuddy>();

    /// <param name="relativePathToParticleSystem">The names on the way down, with slashes between them.</param>
    public void PlayParticles(string relativePathToParticleSystem)
    {
        var target = Owner;
        foreach (var name in relativePathToParticleSystem.Split('/'))
            target = target?.Transform.Children.FirstOrDefault(child => child.Owner.Name == name)?.Owner;

        if (target is { ActiveInHierarchy: true } && target.Get<ParticleEffect>() is { } particles)
            particles.Play();
        else
            s_log.Warn(() => $"There are no active particles at {relativePathToParticleSystem}");
    }
}
