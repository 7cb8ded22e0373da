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

    /// <summary>What a screen is about is done: a fight, a purchase, a choice.</summary>
    Confirm = 6,

    /// <summary>A screen is left.</summary>
    Back = 7,

    /// <summary>The player can't have what he asked for.</summary>
    Refused = 8,
}
