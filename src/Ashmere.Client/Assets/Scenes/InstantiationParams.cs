namespace Ashmere.Client.Services;

/// <summary>A part of an effect.</summary>
/// <param name="ParticleSystemTemplate">What the pool makes it from.</param>
/// <param name="NameOverride">By which animations find it; empty for the template's own name.</param>
public sealed record InstantiationParams(SceneObject ParticleSystemTemplate, string NameOverride = "");
