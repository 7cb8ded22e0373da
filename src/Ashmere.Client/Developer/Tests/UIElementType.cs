namespace Ashmere.Test;

public enum UIElementType
{
    /// <summary>A panel, or what lies over one.</summary>
    Default,

    /// <summary>Something to tap.</summary>
    Action,
}
