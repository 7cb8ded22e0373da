namespace Ashmere.UX;

public enum ContextMenuState
{
    Hidden = 0,

    /// <summary>Only the button that opens it shows.</summary>
    Minimized = 1,
    Maximized = 2,
}
