namespace Korvane.Sdk.DebugMenu;

/// <summary>What a provider offers: a method, and where it stands in the menu.</summary>
/// <param name="Instance">What it is called on; null for a static method.</param>
public readonly record struct DebugMenuEntry(
    bool AutoCloseMenu, int Order, string Path, DebugMenuOperation Method, object? Instance, bool IsLabel, CustomContentProviderInfo? ContentProviderInfo);
