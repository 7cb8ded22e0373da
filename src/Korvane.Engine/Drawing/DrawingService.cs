namespace Korvane.Engine;

/// <summary>Knows everything that cameras can see, and the cameras themselves in the order in which they draw.</summary>
public sealed class DrawingService : WorldService
{
    private readonly List<Camera> _cameras = [];

    public LiveList<Drawable> Drawables { get; } = new();

    public IReadOnlyList<Camera> Cameras => _cameras;

    /// <summary>The first camera that draws on the screen.</summary>
    public Camera? MainCamera => _cameras.Find(static camera => camera.Target == null);

    internal void Add(Drawable drawable) => Drawables.Add(drawable);
    internal void Remove(Drawable drawable) => Drawables.Remove(drawable);
    internal void Add(Camera camera) => _cameras.Add(camera);
    internal void Remove(Camera camera) => _cameras.Remove(camera);
}
