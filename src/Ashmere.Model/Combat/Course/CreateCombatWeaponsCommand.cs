/*
 * Builds the weapon and the throwable from the player's items and puts them on the current fight,
 * replacing any that were there. InitCombatCommand must have opened the fight first, and
 * CreateCombatActorsCommand must not have run yet if debug weapon data is to be used, because it
 * clears that data.
 */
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

        // Debug data may name a weapon the player doesn't own, as long as it also brings the
        // level; otherwise the level comes from the player's item.
        var weaponId = player.TempHEData?.WeaponId ?? combat.WeaponId!;
        var weapon = context.ModelService.Create<WeaponModel>();
        weapon.Init(
            ged.Get<Weapon>(weaponId),
            ged.Get<Item>(weaponId).Rarity,
            player.TempHEData?.WeaponLevel ?? player.GetItem(weaponId)!.Level);
        // The weapon's talents are prepared before the event that lets them act on it.
        player.InitWeaponTalents(ged, weaponId);
        player.TalentEvents.OnWeaponInit.Invoke(new(WeaponModel.DeepCopy(weapon), weapon), null);

        combat.Weapon = weapon;
        combat.Throwable = CreateThrowable(context, player);
        // It comes loaded, whatever was being done with the one before.
        combat.ReloadStartedTime = 0;
    }

    /// <summary>
    /// The level is read from the player's own item, so the current throwable has to be one the
    /// player has.
    /// </summary>
    internal static ThrowableModel CreateThrowable(ModelCommandContext context, PlayerModel player)
    {
        var ged = context.GetGed();
        var id = player.CurrentThrowableId!;
        var throwable = context.ModelService.Create<ThrowableModel>();
        throwable.Init(ged.Get<Throwable>(id), ged.Get<Item>(id).Rarity, player.GetItem(id)!.Level);
        return throwable;
    }

    public Model GetModelForDesyncCheck() => Player.Ref.Combat!;
}
