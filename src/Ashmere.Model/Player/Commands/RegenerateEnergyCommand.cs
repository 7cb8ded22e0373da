/*
 * Execute turns the time since the player's last regeneration stamp into ammo, one for each whole
 * interval, and moves the stamp on by the intervals it counted. The length of an interval depends
 * on the player's level.
 */
namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Gives the energy of every whole interval since the last time.</summary>
public sealed class RegenerateEnergyCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    public RegenerateEnergyCommand() { }

    public RegenerateEnergyCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        context.AnalyticsManager.RegisterAnalyzable(player, null);
        var interval = ged.GetPlayerLevel(player.Level).EnergyRegenerationInterval;
        var elapsed = context.Time - player.EnergyRegeneratedTimestamp;
        // Thrown before items or stamp change, so a command that comes too early leaves both as
        // they were.
        if (elapsed < interval)
            throw new InvalidOperationException(
                "RegenerateEnergyCommand executed, but the time interval has not yet passed.");

        // With an interval of 300000 and 750000 elapsed, this gives 2 ammo and moves the stamp by
        // 600000, so 150000 stays for the next time.
        var intervals = elapsed / interval;
        var energy = new GachaModel("", 1, GachaSource.RegenerateEnergy, context.Time, false);
        energy.ApplyItem(new ItemModel { Id = CurrencyHelpers.Ammo, Amount = (int)intervals });
        player.AddItems(
            context.ModelService, energy, ged, context.AnalyticsManager, context.Time, ItemAdditionFlags.UseSoftCapOnly);

        // The rest of an interval counts towards the next energy.
        player.EnergyRegeneratedTimestamp += intervals * interval;
    }
}
