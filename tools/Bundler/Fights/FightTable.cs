namespace Bundler.Fights;

using Ashmere.Model.Content;

/// <summary>How the fights of the shipped data go, as a page for designers.</summary>
internal static class FightTable
{
    /// <summary>Neighbouring seeds draw the same company.</summary>
    public const int SeedStep = 7919;

    private const int WeaponLevel = 20;

    private static readonly int[] s_levels = [1, 5, 10, 20, 30, 40, 50, 60];

    private static readonly MissionType[] s_types =
    [
        MissionType.Encounter, MissionType.InfestedSite,
        MissionType.HumanRaiders, MissionType.HumanBoss, MissionType.RaiderBase,
        MissionType.Bait,
    ];

    /// <summary>Against whom weapons are compared.</summary>
    private static readonly (string Name, MissionType Type, string? FlavorId)[] s_company =
    [
        ("Strollers", MissionType.Encounter, "Encounter.Strollers"),
        ("Runners", MissionType.Encounter, "Encounter.Runners"),
        ("Choir", MissionType.Encounter, "Encounter.Choir"),
        ("Hedge", MissionType.Encounter, "Encounter.Hedge"),
        ("Mover", MissionType.Encounter, "Encounter.Mover"),
        ("Tinkers", MissionType.Encounter, "Encounter.Tinkers"),
        ("Hush", MissionType.Encounter, "Encounter.Hush"),
        ("Raiders", MissionType.HumanRaiders, null),
    ];

    /// <param name="fights">Of each kind. A hundred make a page for the documents, twenty are enough to see a change.</param>
    public static void Write(Ged ged, int fights, TextWriter output)
    {
        foreach (var skill in new[] { Skill.Middling, Skill.Good })
        {
            output.WriteLine($"\n## {skill.Name}\n");
            output.WriteLine("| Mission | Level | Power | Won | Won 3 above | Seconds | Waited | Shots | Thrown | Health left |");
            output.WriteLine("|:--|--:|--:|--:|--:|--:|--:|--:|--:|--:|");
            foreach (var type in s_types)
                foreach (var level in s_levels)
                {
                    var setup = new FightSetup(type, level, skill == Skill.Middling ? Skill.GetMiddling(type) : skill);
                    var (even, hard) = (Play(ged, setup, fights), Play(ged, setup with { Difference = 3 }, fights));
                    output.WriteLine(
                        $"| {type} | {level} | {setup.Power} | {GetResult(even, type)} | {GetResult(hard, type)} | {Average(even, fight => fight.Seconds):0} "
                        + $"| {Average(even, fight => fight.Wait):0.0} "
                        + $"| {Average(even, fight => fight.Shots):0} | {Average(even, fight => fight.Throwables):0.0} | {Average(even, fight => fight.Health):0%} |");
                }
        }

        output.WriteLine("\n## Weapons\n");
        output.WriteLine($"| Weapon | {string.Join(" | ", s_company.Select(company => company.Name))} |");
        output.WriteLine($"|:--{string.Concat(s_company.Select(_ => "|--:"))}|");
        foreach (var weapon in FightSetup.Weapons)
            output.WriteLine($"| {ged.Get<Weapon>(weapon).WeaponClass} | {string.Join(" | ", s_company.Select(company => GetWeaponResult(ged, weapon, company, fights)))} |");
    }

    private static string GetWeaponResult(Ged ged, string weapon, (string Name, MissionType Type, string? FlavorId) company, int fights)
    {
        var setup = new FightSetup(company.Type, WeaponLevel, Skill.GetMiddling(company.Type), WeaponId: weapon, FlavorId: company.FlavorId);
        return $"{Average(Play(ged, setup, fights), fight => fight.IsWon ? 1 : 0):0%}";
    }

    private static FightReport[] Play(Ged ged, FightSetup setup, int fights)
    {
        var reports = new FightReport[fights];
        Parallel.For(0, fights, new ParallelOptions { MaxDegreeOfParallelism = 4 }, i => reports[i] = setup.Play(ged, i * SeedStep));
        return reports;
    }

    /// <summary>Baits aren't won; there, the last wave counts.</summary>
    private static string GetResult(FightReport[] reports, MissionType type) => type == MissionType.Bait
        ? $"wave {Average(reports, fight => fight.Wave):0}"
        : $"{Average(reports, fight => fight.IsWon ? 1 : 0):0%}";

    private static double Average(FightReport[] reports, Func<FightReport, double> select) => reports.Average(select);
}
