namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class EquipWeaponCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public string WeaponId = null!;

    public EquipWeaponCommand() { }

    public EquipWeaponCommand(PlayerModel player, string weaponId)
    {
        Player = new ModelRef<PlayerModel>(player);
        WeaponId = weaponId;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        context.AnalyticsManager.RegisterAnalyzable(player, null);
        if (player.GetItem(WeaponId) == null)
            throw new InvalidOperationException("EquipWeaponCommand executed with weapon that's not in inventory");
        player.ChangeWeapon(WeaponId);
        player.InitWeaponTalents(context.GetGed(), null);
        if (player.Combat != null)
            player.Combat.WeaponId = WeaponId;
    }
}
