namespace Ashmere.Model.Combat;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Hands out weapon and throwable. A lesson may do so again while the fight runs.</summary>
public sealed class CreateCombatWeaponsCommand : ModelCommand, IReadOnlyModelCommand, IDesyncCheckingCommand
{
    public ModelRef<PlayerModel> Player = null!;

    public CreateCombatWeaponsCommand() { }

    public CreateCombatWeaponsCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var combat = player.Combat!;
        var ged = context.GetGed();
        context.AnalyticsManager.RegisterAnalyzable(player, null);

        var weaponId = player.TempHEData?.WeaponId ?? combat.WeaponId!;
        var weapon = context.ModelService.Create<WeaponModel>();
        weapon.Init(
            ged.Get<Weapon>(weaponId),
            ged.Get<Item>(weaponId).Rarity,
            player.TempHEData?.WeaponLevel ?? player.GetItem(weaponId)!.Level);
        player.InitWeaponTalents(ged, weaponId);
        player.TalentEvents.OnWeaponInit.Invoke(new(WeaponModel.DeepCopy(weapon), weapon), null);

        var throwableId = player.CurrentThrowableId!;
        var throwable = context.ModelService.Create<ThrowableModel>();
        throwable.Init(
            ged.Get<Throwable>(throwableId), ged.Get<Item>(throwableId).Rarity, player.GetItem(throwableId)!.Level);

        combat.Weapon = weapon;
        combat.Throwable = throwable;
        // It comes loaded, whatever was being done with the one before.
        combat.ReloadStartedTime = 0;
    }

    public Model GetModelForDesyncCheck() => Player.Ref.Combat!;
}
