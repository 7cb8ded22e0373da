namespace Korvane.Sdk.Core;

/// <summary>What all kinds of <see cref="AssetHolder{T}"/> share.</summary>
public abstract class AssetHolder
{
    /// <summary>Whether this thread makes an asset ahead, which nobody may meet before it is whole.</summary>
    [ThreadStatic]
    private protected static bool s_isAhead;

    private protected AssetHolder()
    {
    }

    /// <summary>Makes the app's asset of a name, or answers null. The project that holds the designers' work sets it.</summary>
    public static Func<string, AssetHolder?> Resources { get; set; } = _ => null;

    /// <summary>Has another thread make an asset of a name, for whoever needs it later.</summary>
    public static Action<string> Prepare { get; set; } = _ => { };

    /// <summary>Makes an asset before its first use, on any thread. It counts once <see cref="Resources"/> hands it out.</summary>
    public static AssetHolder? MakeAhead(Func<AssetHolder?> make)
    {
        s_isAhead = true;
        try
        {
            return make();
        }
        finally
        {
            s_isAhead = false;
        }
    }
}
