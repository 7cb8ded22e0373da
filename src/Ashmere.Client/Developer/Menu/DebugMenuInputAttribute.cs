namespace Korvane.Sdk.DebugMenu;

/// <summary>
/// Offers a method in the debug menu, with a field for each of its parameters: a static one always, any other while its
/// object lives and is bound to the menu. The method is at least internal.
/// </summary>
/// <param name="menuOrder">The lowest comes first, also among submenus.</param>
/// <param name="menuPath">Submenus and at last its own title, with slashes between them.</param>
/// <param name="autoCloseMenu">Whether the menu closes after it.</param>
[AttributeUsage(AttributeTargets.Method)]
public class DebugMenuInputAttribute(int menuOrder, string menuPath, bool autoCloseMenu = true) : Attribute
{
    public int MenuOrder { get; } = menuOrder;

    public string MenuPath { get; } = menuPath;

    public bool AutoCloseMenu { get; } = autoCloseMenu;

    /// <summary>The menu shows what the method answers.</summary>
    public bool IsLabel { get; protected init; }

    /// <summary>Null where there is nothing to choose from.</summary>
    public string? ContentProviderFunctionName { get; protected init; }
}
