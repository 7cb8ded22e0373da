namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Pays for a safehouse's new level.</summary>
public sealed class ConsumeSafehouseUpgradeHCCommand : TrustedCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public int UpgradeCost;
    public int SafehouseTargetLevel;
    public string SafehouseItemId = null!;

    public override void Execute(ModelCommandContext context)
    {
        // The level is there already. Who spent the gems meanwhile pays with what is left.
        var player = Player.Ref;
        var amount = Math.Min(UpgradeCost, player.GetItemAmount(CurrencyHelpers.HardCurrency));
        if (amount > 0)
            player.ConsumeItem(new ItemModel { Id = CurrencyHelpers.HardCurrency, Amount = amount });
        SafehouseUpgradedTrustedCommand.ReportProgress(context, Player, SafehouseTargetLevel, SafehouseItemId);
    }
}
