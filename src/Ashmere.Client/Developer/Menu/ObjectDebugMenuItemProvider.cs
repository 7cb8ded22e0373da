namespace Korvane.Sdk.DebugMenu;

/// <summary>What one object offers, also by its base classes.</summary>
public sealed class ObjectDebugMenuItemProvider(object target) : IDebugMenuItemProvider
{
    public object Target { get; } = target;

    public List<DebugMenuEntry> GetEntries() =>
        [.. DebugMenuTable.All.Where(offer => !offer.Method.IsStatic && offer.Method.DeclaringType.IsInstanceOfType(Target)).Select(offer => offer.On(Target))];
}
