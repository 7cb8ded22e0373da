namespace Korvane.Engine;

/// <summary>Finds who listens and tells them.</summary>
internal static class PointerEvents
{
    /// <summary>The object itself or the nearest above it that has such a listener at work.</summary>
    public static SceneObject? Listener<T>(SceneObject? from) where T : class
    {
        for (var at = from.Alive(); at != null; at = at.Parent)
        {
            var components = at.Components;
            for (var i = 0; i < components.Count; i++)
            {
                if (components[i] is T && components[i].AtWork)
                    return at;
            }
        }

        return null;
    }

    /// <summary>Tells every listener on the object. An error in one ends in the log.</summary>
    public static void Send<T>(SceneObject? to, Pointer pointer, Action<T, Pointer> message) where T : class
    {
        if (to.Alive() == null)
            return;
        var components = to!.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not T listener || !components[i].AtWork)
                continue;
            try
            {
                message(listener, pointer);
            }
            catch (Exception error)
            {
                (to.World ?? World.Current).Log.Error(error, components[i]);
            }
        }
    }
}
