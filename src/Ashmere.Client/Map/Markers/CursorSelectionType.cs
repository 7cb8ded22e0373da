namespace Ashmere.Map;

public enum CursorSelectionType
{
    None = 0,

    /// <summary>Only marked.</summary>
    LastSelected = 1,

    Selected = 2,
}
