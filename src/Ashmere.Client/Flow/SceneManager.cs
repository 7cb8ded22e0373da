namespace Ashmere.States;

/// <summary>
/// Switches between the game's scenes. The map, the fight and the dialogue may stay loaded side by side, so that going
/// back and forth between them is fast.
/// </summary>
public static class SceneManager
{
    /// <summary>The scenes that always stand alone.</summary>
    private static readonly string[] s_singleScenes = [nameof(SceneInfo.Photobooth), nameof(SceneInfo.Loading), nameof(SceneInfo.Error)];

    public static SceneTransitionType GetTransitionType(string currentSceneName, string nextSceneName, bool forceSingle)
    {
        if (currentSceneName == nextSceneName)
            return SceneTransitionType.None;

        var toSingle = forceSingle || s_singleScenes.Contains(nextSceneName);
        return s_singleScenes.Contains(currentSceneName)
            ? toSingle ? SceneTransitionType.SingleToSingle : SceneTransitionType.SingleToAdditive
            : toSingle ? SceneTransitionType.AdditiveToSingle : SceneTransitionType.AdditiveToAdditive;
    }

    /// <summary>Makes this the active scene. The routine ends when it is.</summary>
    public static IEnumerator TransitionTo(string nextSceneName, bool forceSingle)
    {
        var world = World.Current;
        var current = world.ActiveScene;
        var type = GetTransitionType(current.Name, nextSceneName, forceSingle);
        if (type == SceneTransitionType.None)
            yield break;

        var snapshots = world.Use<Snapshots>().ByScene;
        if (type != SceneTransitionType.AdditiveToAdditive)
        {
            snapshots.Clear();
            var loading = world.LoadScene(nextSceneName);
            yield return loading;
            if (type == SceneTransitionType.SingleToAdditive && loading.Scene != null)
                snapshots[nextSceneName] = new SceneSnapshot(loading.Scene);

            yield break;
        }

        if (!snapshots.TryGetValue(current.Name, out var left))
            snapshots[current.Name] = left = new SceneSnapshot(current);

        if (!snapshots.TryGetValue(nextSceneName, out var next) || !next.Scene.Loaded)
        {
            var loading = world.LoadScene(nextSceneName, additive: true);
            yield return loading;
            snapshots[nextSceneName] = next = new SceneSnapshot(loading.Scene
                ?? throw new InvalidOperationException($"The scene {nextSceneName} can't be loaded."));
        }

        yield return null;
        left.OnExit();
        // Whatever is made from now on belongs to the next one.
        world.ActiveScene = next.Scene;
        yield return null;
        next.OnEnter();
    }

    private sealed class Snapshots : WorldService
    {
        public Dictionary<string, SceneSnapshot> ByScene { get; } = [];
    }
}
