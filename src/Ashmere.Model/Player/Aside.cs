namespace Ashmere.Model;

/// <summary>
/// What time has ended, as it was. A device's clock may be wrong for a while, so time never destroys: it puts
/// aside what it ends, and that goes on when the clock says that it still runs.
/// </summary>
/// <remarks>
/// This is for what the next of its kind takes the place of. Whatever has a place of its own simply stays there, unseen, until
/// <see cref="Aside.FindForgotten"/> names it.
/// </remarks>
public sealed class Aside<T> where T : class
{
    /// <summary>By a name that says which one of its kind it is, such as the quests of one day; the latest last.</summary>
    public OrderedDictionary<string, T> Things = [];

    public void Put(string name, T thing)
    {
        Things.Remove(name);
        Things.Add(name, thing);
        if (Things.Count > Aside.Kept)
            Things.RemoveAt(0);
    }

    /// <summary>Null when nothing of that name is here. It isn't any more.</summary>
    public T? Take(string name) => Things.Remove(name, out var thing) ? thing : null;
}

public static class Aside
{
    /// <summary>More than a clock can end while it is wrong now and then.</summary>
    internal const int Kept = 8;

    /// <summary>All that has ended but the latest. Their number decides, because for a wrong clock everything ended long ago.</summary>
    public static List<T> FindForgotten<T>(IEnumerable<T> things, Func<T, long> getEnd, long time) =>
        [.. things.Where(thing => getEnd(thing) < time).OrderByDescending(getEnd).Skip(Kept)];
}
