/*
 * Describes a fight by mission type, level and flavours, from which TestCombatLoader looks up the
 * matching game data. SetLevel and SetFlavors change the object they are called on and return it,
 * so calls can be chained but make no copy.
 */
namespace Ashmere.Test;

/// <summary>A kind of fight for test scripts. The ones below are shared: a change to them is seen by whoever uses them later.</summary>
public sealed class TestCombat
{
    /// <summary>
    /// Has no flavours of its own, so the loader takes the first one in the data for its mission
    /// type.
    /// </summary>
    public static readonly TestCombat RandomMapEncounter = new() { Name = nameof(RandomMapEncounter), Level = -1 };

    public static readonly TestCombat SimpleEncounters = new() { Name = nameof(SimpleEncounters), FlavorIds = ["Encounter.Strollers"] };

    public static readonly TestCombat HardEncounters = new() { Name = nameof(HardEncounters), FlavorIds = ["Encounter.Scrapyard"] };

    /// <summary>
    /// Names its mission type because the loader falls back on that type's flavours when neither id
    /// is in the data.
    /// </summary>
    public static readonly TestCombat HardInfestedSites = new()
    {
        Name = nameof(HardInfestedSites), MissionType = MissionType.InfestedSite, FlavorIds = ["Nest.Workshop", "Nest.Ballroom"]
    };

    public static readonly TestCombat RescueMissions = new() { Name = nameof(RescueMissions), FlavorIds = ["Rescue.Runners"] };

    public string Name { get; init; } = "";

    public MissionType MissionType { get; init; } = MissionType.Encounter;

    public int Level { get; private set; } = 1;

    /// <summary>
    /// Null means no preference; ToString and the loader treat it as an empty list.
    /// </summary>
    public List<string>? FlavorIds { get; private set; }

    /// <summary>Another one each time.</summary>
    public string MissionId => $"TestCombat-{Guid.NewGuid()}";

    public TestCombat SetLevel(int level)
    {
        Level = level;
        return this;
    }

    public TestCombat SetFlavors(List<string> ids)
    {
        // Keeps the caller's own list, so later changes to that list show here too.
        FlavorIds = ids;
        return this;
    }

    /// <summary>
    /// Reads MissionId, which is new at each reading, so two calls on the same fight write
    /// different ids.
    /// </summary>
    public override string ToString() => $"MissionId: {MissionId}, FlavorIds: {string.Join(", ", FlavorIds ?? [])}, MissionType: {MissionType}, Level: {Level}";
}
