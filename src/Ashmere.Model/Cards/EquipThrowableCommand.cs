namespace Ashmere.Model;

using Ashmere.Model.Combat;
using Korvane.Sdk.ModelFramework;

public sealed class EquipThrowableCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public string ThrowableId = null!;

    public EquipThrowableCommand() { }

    public EquipThrowableCommand(PlayerModel player, string throwableId)
    {
        Player = new ModelRef<PlayerModel>(player);
        ThrowableId = throwableId;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        context.AnalyticsManager.RegisterAnalyzable(player, null);
        if (player.GetItem(ThrowableId) == null)
            throw new InvalidOperationException("EquipThrowableCommand executed with throwable that's not in inventory");
        player.CurrentThrowableId = ThrowableId;
        // Also in the middle of a fight.
        player.Combat?.Throwable = CreateCombatWeaponsCommand.CreateThrowable(context, player);
    }
}
