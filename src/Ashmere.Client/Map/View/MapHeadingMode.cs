namespace Ashmere.Map;

public enum MapHeadingMode
{
    /// <summary>The player turns the map.</summary>
    LookAround = 0,

    /// <summary>The map turns with the device.</summary>
    RealWorldHeading = 1,
}
