namespace Korvane.Sdk.Core;

/// <summary>
/// Designer-made data that exists once: a catalogue of icons, templates, colours. <typeparamref name="T"/> is the
/// derived class itself. The asset made last is the one that counts.
/// </summary>
public abstract class AssetHolder<T> : AssetHolder where T : AssetHolder<T>
{
    private static T? s_instance;

    protected AssetHolder()
    {
        if (!s_isAhead)
            s_instance = (T)this;
    }

    /// <summary>
    /// The one asset, made from the app's resources by the name of its type at the first use.
    /// Null when the game was built without it.
    /// </summary>
    public static T Instance => s_instance ??= (T?)Resources(typeof(T).Name)!;
}
