namespace Korvane.Engine;

/// <summary>What scene objects and their components share: they can be destroyed while others still refer to them.</summary>
public abstract class SceneEntity
{
    public bool Destroyed { get; private protected set; }
}

public static class SceneEntityExtensions
{
    /// <summary>The entity itself, or null once it was destroyed: `target.Alive()?.Show()`.</summary>
    public static T? Alive<T>(this T? entity) where T : SceneEntity => entity is { Destroyed: false } ? entity : null;
}
