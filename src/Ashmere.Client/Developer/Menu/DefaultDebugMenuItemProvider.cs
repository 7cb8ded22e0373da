namespace Korvane.Sdk.DebugMenu;

/// <summary>What the menu offers always: all static methods.</summary>
public sealed class DefaultDebugMenuItemProvider : IDebugMenuItemProvider
{
    public List<DebugMenuEntry> GetEntries() => [.. DebugMenuTable.All.Where(offer => offer.Method.IsStatic).Select(offer => offer.On(null))];
}
