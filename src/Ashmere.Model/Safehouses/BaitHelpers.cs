namespace Ashmere.Model;

using Ashmere.Model.Content;

/// <summary>What the rows of the game data say about a bait.</summary>
public static partial class BaitHelpers
{
    /// <summary>The kind of bait whose waves a mission brings.</summary>
    public static string GetBaitTypeFromFlavorId(Ged ged, string? flavorId) =>
        string.IsNullOrEmpty(flavorId) ? "Easy" : ged.Get<MissionFlavor>(flavorId).FlavorType;

    /// <summary>The level of the first wave that a bait brings.</summary>
    public static int GetFirstLevel(MissionSubtype bait) => bait.StaticDifficulty + bait.PowerLevelDelta;

    /// <summary>The level of a wave's rotlings.</summary>
    public static int GetRotlingPowerLevel(Bait bait) => Math.Max(bait.WavePower, 1);
}
