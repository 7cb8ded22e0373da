/*
 * Decides how DebugMenuInput turns a field's content into an argument.
 */
namespace Korvane.Sdk.DebugMenu;

internal enum DebugInputType
{
    None,
    Text,
    Dropdown,
    CustomDropdown,
}
