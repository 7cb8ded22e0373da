namespace Korvane.Sdk.DebugMenu;

/// <summary>Shows in the debug menu what a method answers.</summary>
public sealed class DebugMenuLabelAttribute : DebugMenuInputAttribute
{
    public DebugMenuLabelAttribute(int menuOrder, string menuPath) : base(menuOrder, menuPath, autoCloseMenu: false) => IsLabel = true;
}
