namespace Korvane.Engine.Host;

/// <summary>How a window opens.</summary>
public sealed record WindowSettings
{
    public string Title { get; init; } = "";

    /// <summary>In points of the desktop. A window that is too high for the monitor opens smaller, in the same proportions.</summary>
    public int Width { get; init; } = 720;
    public int Height { get; init; } = 1280;

    /// <summary>
    /// How finely the 3D world is drawn: below 1 coarser and faster, 2 with smooth edges; 0 chooses what the machine can do.
    /// </summary>
    public float SceneScale { get; init; }
}
