namespace Korvane.Engine;

/// <summary>Tells where the screen around it stands in a wide window, for as long as it is at work. See <see cref="WindowRoom"/>.</summary>
public sealed class Standing : SceneComponent
{
    /// <summary>At the right edge; otherwise in the middle, unless what is docked lies over it.</summary>
    public bool Docked { get; set; }

    /// <summary>From the lower to the upper edge.</summary>
    public bool Whole { get; set; }

    internal Transform? Screen { get; private set; }

    /// <summary>What it leaves to docked screens that lie over it, in canvas units.</summary>
    internal float Room { get; set; }

    internal int Order => Owner.GetAbove<Canvas>()?.SortingOrder ?? 0;

    /// <summary>What holds the outermost canvas: a screen can have several, which stay together.</summary>
    internal static Transform ScreenOf(Transform part)
    {
        var outermost = part;
        for (var at = part; at != null; at = at.Parent)
        {
            if (at.Owner.Get<Canvas>() != null)
                outermost = at;
        }

        return outermost.Parent ?? outermost;
    }

    protected internal override void OnEnable()
    {
        (Screen, Room) = (ScreenOf(Transform), 0);
        World.Use<WindowRoom>().Add(this);
    }

    protected internal override void OnDisable() => World.Use<WindowRoom>().Remove(this);
}
