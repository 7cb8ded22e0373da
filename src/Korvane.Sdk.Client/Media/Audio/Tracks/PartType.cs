namespace Korvane.Sdk.Audio.Experimental;

public enum PartType
{
    /// <summary>Sets the tempo of the track.</summary>
    Background = 0,
    Lead = 1,

    /// <summary>Leads over to something else.</summary>
    Transition = 2,
}
