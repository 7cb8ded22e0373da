namespace Ashmere.Audio;

public enum UISoundType
{
    None = 0,
    Click = 1,

    /// <summary>A sheet slides in or out.</summary>
    Sheet = 2,

    /// <summary>Something went wrong.</summary>
    Error = 3,
}
