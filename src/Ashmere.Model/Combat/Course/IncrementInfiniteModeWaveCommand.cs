namespace Ashmere.Model.Combat;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>The next wave at a bait begins, the first one too. Those who stand already get as strong as it.</summary>
public sealed class IncrementInfiniteModeWaveCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<CombatModel> Combat = null!;
    public ModelRef<PlayerModel> Player = null!;

    public IncrementInfiniteModeWaveCommand() { }

    public IncrementInfiniteModeWaveCommand(CombatModel combat, PlayerModel player)
    {
        Combat = new ModelRef<CombatModel>(combat);
        Player = new ModelRef<PlayerModel>(player);
    }

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        var combat = Combat.Ref;
        combat.InfiniteModeCurrentWave++;
        combat.RotlingsKilledInWave = 0;
        // Whoever outlives the last wave goes on with its power.
        if (context.GetGed().Bait!.Find(
            row => row.BaitType == combat.BaitType && row.Wave == combat.InfiniteModeCurrentWave) is { } wave)
            combat.InfiniteModePowerLevel = BaitHelpers.GetRotlingPowerLevel(wave);
        foreach (var rotling in combat.Rotlings)
            rotling.Level = combat.InfiniteModePowerLevel;
    }
}
