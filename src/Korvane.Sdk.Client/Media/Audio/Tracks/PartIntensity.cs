/*
 * Sorts the parts of a track; as RequestedIntensity, Any means no request is open.
 */
namespace Korvane.Sdk.Audio.Experimental;

public enum PartIntensity
{
    Any = 0,
    Low = 1,
    Medium = 2,
    High = 3,

    /// <summary>Opens the track.</summary>
    Start = 4,
}
