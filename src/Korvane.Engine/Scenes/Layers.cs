namespace Korvane.Engine;

/// <summary>The 32 layers by name. Cameras, lights and physics queries choose objects by masks of them.</summary>
public static class Layers
{
    public const int Everything = -1;

    private static readonly string[] s_names =
    [
        "Default", "UI", "UI3D", "Ragdoll", "Rotling", "FPSAvatar", "MapFeatures", "MapFeaturesSingleLight", "MapDecor", "RoadLabels", "Floor",
    ];

    /// <summary>The number of a layer; an unknown name is a mistake in the caller.</summary>
    public static int Number(string name) => Array.IndexOf(s_names, name) is >= 0 and var number
        ? number
        : throw new ArgumentException($"There is no layer '{name}'.");

    public static int Mask(params ReadOnlySpan<string> names)
    {
        var mask = 0;
        foreach (var name in names)
            mask |= 1 << Number(name);
        return mask;
    }

    public static bool Holds(int mask, int layer) => (mask & (1 << layer)) != 0;
}
