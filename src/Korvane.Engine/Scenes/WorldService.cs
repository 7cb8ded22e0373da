namespace Korvane.Engine;

/// <summary>A part of the engine of which each world has one, made at its first use: <see cref="World.Use{T}"/>.</summary>
public abstract class WorldService
{
    public World World { get; internal set; } = null!;

    /// <summary>Once, as soon as <see cref="World"/> is set: the place to register for frame phases.</summary>
    protected internal virtual void OnAttach()
    {
    }

    protected internal virtual void OnQuit()
    {
    }
}
