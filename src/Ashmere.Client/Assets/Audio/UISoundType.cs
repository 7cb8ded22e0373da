namespace Ashmere.Audio;

public enum UISoundType
{
    None = 0,
    Click = 1,

    /// <summary>A sheet slides in or out.</summary>
    Sheet = 2,

    /// <summary>Something went wrong.</summary>
    Error = 3,

    /// <summary>A switch, a slider or a text field is touched.</summary>
    Switch = 4,

    /// <summary>The player has reached a new level.</summary>
    LevelUp = 5,
}
