namespace Korvane.Sdk.DebugMenu;

/// <summary>Every method that the client offers, as the build wrote them down (tools/DebugMenuTable).</summary>
internal static partial class DebugMenuTable
{
    public static DebugMenuOffer[] All { get; } = Write();

    private static partial DebugMenuOffer[] Write();
}
