namespace Korvane.Sdk.Core;

/// <summary>What all kinds of <see cref="AssetHolder{T}"/> share.</summary>
public abstract class AssetHolder
{
    private protected AssetHolder()
    {
    }

    /// <summary>Makes the app's asset of a name, or answers null. The project that holds the designers' work sets it.</summary>
    public static Func<string, AssetHolder?> Resources { get; set; } = _ => null;
}
