namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>A tutorial hands the player another weapon. The running fight goes on with the one it has.</summary>
public sealed class TutorialEquipWeaponMidCombatCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public string WeaponId = null!;

    public TutorialEquipWeaponMidCombatCommand() { }

    public TutorialEquipWeaponMidCombatCommand(PlayerModel player, string weaponId)
    {
        Player = new ModelRef<PlayerModel>(player);
        WeaponId = weaponId;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        context.AnalyticsManager.RegisterAnalyzable(player, null);
        if (!player.StoryProgress.HasOngoingTutorial())
            throw new InvalidOperationException("TutorialEquipWeaponMidCombatCommand executed outside tutorial");
        if (player.GetItem(WeaponId) == null)
            throw new InvalidOperationException("EquipWeaponCommand executed with weapon that's not in inventory");
        var ged = context.GetGed();
        _ = ged.Get<Weapon>(WeaponId); // Nothing else can be held.
        player.ChangeWeapon(WeaponId);
        player.InitWeaponTalents(ged, null);
    }
}
