/*
 * Replaces the drawn rotlings and props of a rotling mission with those listed in the maps, which
 * have to be filled before the command runs. The base command still does the rest: it resets the
 * lists, creates the player and picks the path, so a mission against humans never reaches this
 * override. Layout and rescuees still come from the mission's stream.
 */
namespace Ashmere.Model.Combat;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Brings the rotlings and props that a developer chose.</summary>
public sealed class CreateDebugCombatActorsCommand : CreateCombatActorsCommand
{
    /// <summary>For each place, how many rotlings of which look.</summary>
    public OrderedDictionary<string, OrderedDictionary<string, int>> SpawnPointToRotlingCompositionMap = [];

    /// <summary>
    /// Needs an entry for each look named in the composition map, as the lookup has no fallback.
    /// </summary>
    public OrderedDictionary<string, RotlingType> RotlingAssetIdToRotlingTypeMap = [];

    /// <summary>For each place, the degrees by which which prop is turned. Null for no props.</summary>
    public OrderedDictionary<string, OrderedDictionary<string, int>>? SpawnPointToPropCompositionMap;

    public OrderedDictionary<string, SpawnParameters> SpawnPointToSpawnParametersMap = [];

    public CreateDebugCombatActorsCommand() { }

    public CreateDebugCombatActorsCommand(PlayerModel player) : base(player) { }

    protected override void CreateRotlingMissionActors(ModelCommandContext context, Ged ged)
    {
        // The bait's first wave is looked up by the mission's difficulty here, not by its flavor;
        // outside infinite mode this makes no difference.
        var level = GetRotlingLevel(Mission.Difficulty.ToString(), ged);
        var random = CreateLayoutRandom(level);
        var flavor = ged.Get<MissionFlavor>(Mission.FlavorId!);
        var layout = GetLayout(random, flavor, ged);
        StartRotlings(SpawnPointToRotlingCompositionMap.Keys);
        foreach (var (spawnId, composition) in SpawnPointToRotlingCompositionMap)
        {
            // A place without an entry of its own gets default parameters.
            var timing = SpawnPointToSpawnParametersMap.GetValueOrDefault(spawnId) ?? new SpawnParameters();
            foreach (var (assetId, count) in composition)
                for (var i = 0; i < count; i++)
                {
                    var type = RotlingAssetIdToRotlingTypeMap[assetId];
                    var rotling = AddRotling(
                        context,
                        ged,
                        type,
                        level,
                        spawnId,
                        flavor.RotlingFallOddsPerSecond,
                        (timing.ActivationDelayInMillisecondsAfterCombatStart,
                            timing.ActivationOnPercentageOfInitialRotlingsAlive,
                            timing.RotlingSpawnDelayInMilliseconds));
                    rotling.InitSpawnParameters(timing);
                    rotling.InitRotlingAssetId(assetId);
                }
        }

        // No rotling draws come before these, so the person may differ from the one that
        // ForeseeRescuee names.
        AddRescuees(context, ged, random, layout, level);
        AddCompanion(context, ged, Player.Ref.CurrentCompanionId);
        foreach (var (spawnId, props) in SpawnPointToPropCompositionMap ?? [])
            foreach (var (propId, rotation) in props)
                AddProp(context, ged, propId, spawnId, level, rotation);
        StartTalents(ged, Player.Ref.TalentEvents.OnRotlingMissionCompanionInit);
    }
}
