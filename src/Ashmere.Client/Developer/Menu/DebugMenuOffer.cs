namespace Korvane.Sdk.DebugMenu;

/// <summary>A method with its attribute, and the one that knows what to choose from.</summary>
internal sealed record DebugMenuOffer(DebugMenuInputAttribute Attribute, DebugMenuOperation Method, DebugMenuOperation? Choices)
{
    public DebugMenuEntry On(object? instance) => new(
        Attribute.AutoCloseMenu, Attribute.MenuOrder, Attribute.MenuPath, Method, instance, Attribute.IsLabel,
        Choices == null ? null : new CustomContentProviderInfo(instance, Choices));
}
