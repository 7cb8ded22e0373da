namespace Ashmere.Map;

/// <summary>Makes a marker look like a kind of its own.</summary>
[Flags]
public enum MapMarkerModifier : byte
{
    None = 0,
    Hushling = 1,
}
