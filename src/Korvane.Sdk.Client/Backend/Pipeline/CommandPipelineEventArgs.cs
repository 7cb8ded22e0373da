/*
 * Holds one telemetry milestone and turns it into text pairs. ToDictionary writes the event type
 * and the time in any case, then adds only the fields that are set, so a missing key means unset.
 * The properties stay writable, and each call makes a new dictionary from their current values.
 */
namespace Korvane.Sdk.ModelFramework;

using System.Globalization;
using Korvane.Sdk.Analytics.Client;

/// <summary>A milestone of the session for telemetry. Null and -1 mean that a field is unset.</summary>
public sealed class CommandPipelineEventArgs(
    ClientAnalyticsEventType clientEventType, string? dataType = null, int size = -1, string? modelName = null, long modelRefId = -1,
    string? status = null)
    : EventArgs
{
    public ClientAnalyticsEventType ClientEventType { get; set; } = clientEventType;

    public string? DataType { get; set; } = dataType;

    public int Size { get; set; } = size;

    public string? ModelName { get; set; } = modelName;

    public long ModelRefId { get; set; } = modelRefId;

    public string? Status { get; set; } = status;

    /// <summary>
    /// Time is the moment of this call, not of the event's creation, so convert the event when it
    /// happens.
    /// </summary>
    public Dictionary<string, string> ToDictionary()
    {
        var fields = new Dictionary<string, string>
        {
            ["ClientEventType"] = ClientEventType.GetName(),
            ["Time"] = DateTime.UtcNow.ToString("o", CultureInfo.InvariantCulture),
        };
        if (DataType != null)
            fields["DataType"] = DataType;
        // Zero is a real size: 0 is written as "0", and only -1 leaves the key out.
        if (Size != -1)
            fields["Size"] = Size.ToString(CultureInfo.InvariantCulture);
        if (ModelName != null)
            fields["ModelName"] = ModelName;
        if (ModelRefId != -1)
            fields["ModelRef"] = ModelRefId.ToString(CultureInfo.InvariantCulture);
        if (Status != null)
            fields["Status"] = Status;

        return fields;
    }
}
