/*
 * Adds one rotling of the given type to a fight at a bait, always at the same place.
 */
namespace Ashmere.Model.Combat;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>Another rotling comes to the bait.</summary>
public sealed class SpawnInfiniteModeRotlingCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<CombatModel> Combat = null!;
    public RotlingType RotlingType;

    public SpawnInfiniteModeRotlingCommand() { }

    public SpawnInfiniteModeRotlingCommand(CombatModel combat, RotlingType rotlingType)
    {
        Combat = new ModelRef<CombatModel>(combat);
        RotlingType = rotlingType;
    }

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        var combat = Combat.Ref;
        // The power level is the one IncrementInfiniteModeWaveCommand last set, so a newcomer
        // matches those already standing. That command therefore has to run before the first
        // spawn.
        combat.AddAttackingRotling(
            context, RotlingType, combat.InfiniteModePowerLevel, "8_1", "Bait.RotlingFallOddsPerSecond");
    }
}
