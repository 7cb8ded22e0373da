namespace Korvane.Engine;

using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;

/// <summary>
/// Who hears when a control is used. A scene sets listeners while it is written (`Clicked = { dialog.Close }`): these
/// stay for good and follow copies, so they must name an object and its method. Code adds others with
/// <see cref="Listen"/> and takes them off again.
/// </summary>
public abstract class Listeners<T> : IEnumerable<T> where T : Delegate
{
    /// <summary>Replaced as a whole, so that a listener may add and remove others while it runs.</summary>
    protected T[] Added { get; private set; } = [];

    public List<T> SetByScene { get; } = [];

    /// <summary>How many <see cref="Listen"/> added.</summary>
    public int AddedCount => Added.Length;

    /// <summary>Adds a listener of the scene.</summary>
    public void Add(T listener)
    {
        if (listener.Target?.GetType() is { } target && target.IsDefined(typeof(CompilerGeneratedAttribute), false)
            && target.GetFields(BindingFlags.Instance | BindingFlags.Public).Length > 0)
            throw new InvalidOperationException("A copy of the scene could not turn this listener to itself: name an object and its method, or use Listen.");
        SetByScene.Add(listener);
    }

    public void Listen(T listener) => Added = [.. Added, listener];

    public void Unlisten(T listener)
    {
        var place = Array.LastIndexOf(Added, listener);
        if (place >= 0)
            Added = [.. Added.AsSpan(0, place), .. Added.AsSpan(place + 1)];
    }

    /// <summary>Takes off every listener that code added; those of the scene stay.</summary>
    public void Clear() => Added = [];

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => SetByScene.Concat(Added).GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => ((IEnumerable<T>)this).GetEnumerator();

    private protected static void Report(Exception error, T listener) => World.Current.Log.Error(error, listener.Target);
}

/// <summary>Listeners that are told only that it happened.</summary>
[Copied]
public sealed class Listeners : Listeners<Action>
{
    public void Tell()
    {
        for (var i = 0; i < SetByScene.Count; i++)
            Tell(SetByScene[i]);
        foreach (var listener in Added)
            Tell(listener);
    }

    private static void Tell(Action listener)
    {
        try
        {
            listener();
        }
        catch (Exception error)
        {
            Report(error, listener);
        }
    }
}
