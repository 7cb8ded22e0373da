namespace Ashmere.Model.Map;

/// <summary>Mission points that must not appear on the map.</summary>
public sealed class MissionPointBlacklist
{
    private HashSet<string>? _blacklistedPoints;

    /// <summary>Ids separated by commas.</summary>
    public string? Blacklist { get; set; }

    public long RangeStartTimestamp { get; set; }

    private HashSet<string> BlacklistedPoints => _blacklistedPoints ??= [.. Blacklist?.Split(',') ?? []];

    /// <summary>Adds the ids of all lists to the first one and returns it; null without a list.</summary>
    public static MissionPointBlacklist? Merge(MissionPointBlacklist?[]? lists)
    {
        MissionPointBlacklist? result = null;
        foreach (var list in lists ?? [])
            if (result == null)
                result = list;
            else
                result.Merge(list);
        return result;
    }

    public void Merge(MissionPointBlacklist? other) => BlacklistedPoints.UnionWith(other?.Blacklist?.Split(',') ?? []);

    public bool HasItems() => BlacklistedPoints.Count > 0;

    public bool IsBlacklisted(MissionPoint point) => Holds(point.Id) || Holds(point.SourceId);

    public override string ToString() =>
        $"Mission point blacklist, range start timestamp {RangeStartTimestamp}, {BlacklistedPoints.Count} points";

    private bool Holds(string? id) => !string.IsNullOrEmpty(id) && BlacklistedPoints.Contains(id);
}
