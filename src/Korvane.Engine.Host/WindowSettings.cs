namespace Korvane.Engine.Host;

/// <summary>How a window opens.</summary>
public sealed record WindowSettings
{
    public string Title { get; init; } = "";

    /// <summary>In points of the desktop. A window that is too high for the monitor opens smaller, in the same proportions.</summary>
    public int Width { get; init; } = 720;
    public int Height { get; init; } = 1280;

    /// <summary>Opens as wide as the monitor if that lies on its side.</summary>
    public bool Widens { get; init; }

    /// <summary>A picture file that stands for the game where the desktop lists its windows.</summary>
    public string Icon { get; init; } = "";

    /// <summary>
    /// How finely the 3D world is drawn: below 1 coarser and faster, 2 with smooth edges; 0 chooses what the machine can do.
    /// </summary>
    public float SceneScale { get; init; }

    /// <summary>Tells the player why there is no window after all, or no longer. Then the game ends.</summary>
    public Action<string> Refuse { get; init; } = Console.Error.WriteLine;
}
