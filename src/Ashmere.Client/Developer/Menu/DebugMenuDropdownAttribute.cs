namespace Korvane.Sdk.DebugMenu;

/// <summary>
/// Offers a method whose parameters can't be typed in: each is chosen from what another method of the same class knows, a
/// dictionary from values to what stands for them.
/// </summary>
public sealed class DebugMenuDropdownAttribute : DebugMenuInputAttribute
{
    public DebugMenuDropdownAttribute(int menuOrder, string contentProviderFunctionName, string menuPath, bool autoCloseMenu = true)
        : base(menuOrder, menuPath, autoCloseMenu) => ContentProviderFunctionName = contentProviderFunctionName;
}
