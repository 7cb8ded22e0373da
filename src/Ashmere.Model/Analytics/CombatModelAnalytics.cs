namespace Ashmere.Model.Analytics;

using Ashmere.Model.Combat;
using Ashmere.Model.Content;
using Korvane.Sdk.Analytics.Model;

/// <summary>Reports whom a fight began with, and then how many of each kind have died, and by what.</summary>
public sealed class CombatModelAnalytics(CombatModel combat)
    : Analyzable<CombatModel, CombatModelAnalytics.Kills[]>(combat)
{
    private int _previousAliveRescuees;

    protected override Kills[] GetCopy(CombatModel actual) =>
    [
        new("_killed", Copy(actual.KillCounts)),
        new("_killed_with_grenades", Copy(actual.GrenadeKillCounts)),
        new("_killed_with_destructible_props", Copy(actual.DestructiblePropKillCounts)),
        new("_killed_with_headshot", Copy(actual.HeadshotKillCounts)),
    ];

    protected override void RecordSnapshot()
    {
        foreach (var type in (actual.Rotlings ?? []).CountBy(rotling => rotling.RotlingType))
            recordable.RecordField(GetKey(type.Key), type.Value);
        foreach (var hero in (actual.HumanEnemies ?? []).CountBy(hero => hero.Id))
            recordable.RecordField(GetKey(hero.Key), hero.Value);
        recordable.RecordField("rescuees", actual.Rescuees?.Count ?? 0);
    }

    protected override void RecordChange()
    {
        foreach (var (now, before) in GetCopy(actual).Zip(copy))
            foreach (var count in now.Counts)
                if (before.Counts.Find(old => old.RotlingType != RotlingType.None && old.RotlingType == count.RotlingType) is { } type)
                    recordable.RecordChange(GetKey(type.RotlingType) + now.Suffix, type.Count, count.Count);
                else if (before.Counts.Find(old => old.Id == count.Id) is { } hero)
                    recordable.RecordChange(GetKey(hero.Id) + now.Suffix, hero.Count, count.Count);
        var aliveRescuees = actual.GetAliveRescuees().Count;
        recordable.RecordChange("alive_rescuees", _previousAliveRescuees, aliveRescuees);
        _previousAliveRescuees = aliveRescuees;
    }

    protected override bool HasObject(CombatModel other) => actual.Random?.InitialSeed == other.Random?.InitialSeed;

    protected override int HashCode() => actual.Random?.InitialSeed ?? 1;

    private static string GetKey(RotlingType type) => $"{type.ToString().ToLowerInvariant()}_rotlings";

    private static string GetKey(string? heroId) => $"{heroId}_human_enemies";

    private static List<CombatActorCount> Copy(List<CombatActorCount>? counts) =>
    [
        .. (counts ?? []).Select(count => new CombatActorCount
        {
            Id = count.Id, RotlingType = count.RotlingType, Count = count.Count, IsHuman = count.IsHuman,
        }),
    ];

    public sealed record Kills(string Suffix, List<CombatActorCount> Counts);
}
