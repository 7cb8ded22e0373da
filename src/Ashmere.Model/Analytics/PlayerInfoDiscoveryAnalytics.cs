namespace Ashmere.Model.Analytics;

using Korvane.Sdk.Analytics.Model;

public sealed class PlayerInfoDiscoveryAnalytics(PlayerInfoDiscovery info)
    : Analyzable<PlayerInfoDiscovery, string?>(info)
{
    public const string PlayerName = "player_name";

    protected override string? GetCopy(PlayerInfoDiscovery actual) => actual.PlayerName;

    protected override void RecordSnapshot() => recordable.RecordField(PlayerName, actual.PlayerName);

    protected override void RecordChange() => recordable.RecordChange(PlayerName, copy, actual.PlayerName);

    protected override bool HasObject(PlayerInfoDiscovery other) => actual.PlayerId == other.PlayerId;

    protected override int HashCode() => actual.PlayerId.GetHashCode();
}
