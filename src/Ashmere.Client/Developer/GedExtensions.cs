/*
 * Turns the origin of loaded game data into one line of text for the debug header and the bug
 * report, with a bracketed note where something is missing.
 */
namespace Ashmere.Client.Services;

using System.Globalization;
using Korvane.Sdk.Math;

/// <summary>Tells developers which game data is loaded.</summary>
public static class GedExtensions
{
    /// <summary>
    /// Takes a null list as an empty one, and returns the first match or null.
    /// </summary>
    public static DeserializationInfo? ByType(this IEnumerable<DeserializationInfo>? infos, string gameDataId) =>
        infos?.FirstOrDefault(info => info.GameDataId == gameDataId);

    public static string WriteInfo(Ged? ged, string gameDataId) => ged == null
        ? "(Ged not available)"
        : ged.DeserializationInfos.ByType(gameDataId)?.ToString() ?? "(no deserialization info)";

    /// <summary>
    /// The invariant culture keeps the date's form the same on every device.
    /// </summary>
    public static string WriteInfo(IGedRoot? root) => root == null
        ? "(null)"
        : string.Format(CultureInfo.InvariantCulture, "{0} by {1} on {2} at {3:yyyy-MM-dd HH:mm:ss} UTC",
            root.GetType().Name, root.CreatedByUserName, root.CreatedByMachineName, DateTimeExtensions.FromUnixTimeMilliseconds(root.TimestampUtc));
}
