namespace Korvane.Engine;

/// <summary>Listeners that are told the new value.</summary>
[Copied]
public sealed class ValueListeners<T> : Listeners<Action<T>>
{
    public void Tell(T value)
    {
        for (var i = 0; i < SetByScene.Count; i++)
            Tell(SetByScene[i], value);
        foreach (var listener in Added)
            Tell(listener, value);
    }

    private static void Tell(Action<T> listener, T value)
    {
        try
        {
            listener(value);
        }
        catch (Exception error)
        {
            Report(error, listener);
        }
    }
}
