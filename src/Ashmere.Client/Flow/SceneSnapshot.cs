namespace Ashmere.States;

using Korvane.Sdk.Logging;

/// <summary>A loaded scene that can be switched off and on again instead of being loaded anew.</summary>
public sealed class SceneSnapshot
{
    private static readonly ILog s_log = LogManager.GetLogger<SceneSnapshot>();

    public SceneSnapshot(Scene scene)
    {
        Scene = scene;
        SceneObjects = [.. scene.Roots.Select(root => new SceneObjectSnapshot(root))];
    }

    public Scene Scene { get; }

    public List<SceneObjectSnapshot> SceneObjects { get; }

    public void OnExit()
    {
        foreach (var root in Scene.Roots.ToList())
        {
            if (SceneObjects.Find(known => known.SceneObject == root) is { } known)
            {
                known.OnExit();
                continue;
            }

            s_log.Error(() => $"New root object was added to the scene \"{Scene.Name}\": {root.Name} and wasn't cleand up. This probably is a leak.");
            root.Active = false;
            SceneObjects.Add(new SceneObjectSnapshot(root));
        }
    }

    public void OnEnter()
    {
        foreach (var root in SceneObjects)
            root.OnEnter();

        Scene.World.ActiveScene = Scene;
    }
}
