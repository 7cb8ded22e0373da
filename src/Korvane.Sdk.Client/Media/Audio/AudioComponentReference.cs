namespace Korvane.Sdk.Audio;

/// <summary>That an event plays a component, and how long after its start.</summary>
public sealed class AudioComponentReference(int guidHash)
{
    public int GuidHash { get; set; } = guidHash;

    /// <summary>In seconds.</summary>
    public float Delay { get; set; }
}
