namespace Korvane.Sdk.Audio;

public enum AudioComponentType
{
    /// <summary>Plays its one clip.</summary>
    Basic = 0,

    /// <summary>Plays one of several clips.</summary>
    Random = 1,
}
