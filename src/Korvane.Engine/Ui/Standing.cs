namespace Korvane.Engine;

/// <summary>Tells where the screen around it stands in a wide window, for as long as it is at work. See <see cref="WindowRoom"/>.</summary>
public sealed class Standing : SceneComponent
{
    /// <summary>At the right edge; otherwise in the middle, whatever is docked.</summary>
    public bool Docked { get; set; }

    /// <summary>From the lower to the upper edge.</summary>
    public bool Whole { get; set; }

    /// <summary>The whole tree: a screen can have several canvases, which stay together.</summary>
    internal Transform? Screen { get; private set; }

    protected internal override void OnEnable()
    {
        Screen = Transform.Root;
        World.Use<WindowRoom>().Add(this);
    }

    protected internal override void OnDisable() => World.Use<WindowRoom>().Remove(this);
}
