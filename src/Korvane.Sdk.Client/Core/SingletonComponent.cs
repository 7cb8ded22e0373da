namespace Korvane.Sdk.Core;

using Korvane.Engine;

/// <summary>
/// A component that exists once and survives scene loads. <typeparamref name="T"/> is the derived class itself.
/// A class that overrides <see cref="OnDestroy"/> calls this one too.
/// </summary>
public abstract class SingletonComponent<T> : SceneComponent where T : SingletonComponent<T>, new()
{
    private static World? s_world;
    private static T? s_instance;
    private static bool s_shuttingDown;

    /// <summary>
    /// The one instance, found or created at its first use. Once it was destroyed the game is ending, and late callers
    /// get null; only code that runs then needs to ask. Setting it destroys the scene object of the one before.
    /// </summary>
    public static T Instance
    {
        get
        {
            FollowWorld();
            if (s_shuttingDown)
                return null!;

            return s_instance.Alive() ?? (s_instance = World.Current.Find<T>()) ?? Create();
        }
        set
        {
            FollowWorld();
            // The new one registers first: the end of the registered one means that the game ends.
            var previous = s_instance.Alive();
            s_instance = value;
            if (previous != null && previous != value)
                previous.Owner.Destroy();
            World.Current.Keep(value.Owner);
        }
    }

    protected override void OnDestroy()
    {
        if (this == s_instance)
            s_shuttingDown = true;
    }

    // A new world is a new run of the game.
    private static void FollowWorld()
    {
        if (s_world == World.Current)
            return;

        s_world = World.Current;
        s_instance = null;
        s_shuttingDown = false;
    }

    private static T Create()
    {
        var created = new SceneObject($"{typeof(T).Name} (singleton)");
        s_instance = created.Add<T>();
        World.Current.Keep(created);
        return s_instance;
    }
}
