/*
 * Lets a menu ask any source for the entries it offers.
 */
namespace Korvane.Sdk.DebugMenu;

public interface IDebugMenuItemProvider
{
    List<DebugMenuEntry> GetEntries();
}
