namespace Ashmere.Model;

using Ashmere.Model.Content;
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
        var ged = context.GetGed();
        _ = ged.Get<Weapon>(WeaponId); // One that the game has given up must fail before anything changes.
        player.ChangeWeapon(WeaponId);
        player.InitWeaponTalents(ged, null);
        if (player.Combat != null)
            player.Combat.WeaponId = WeaponId;
    }
}
