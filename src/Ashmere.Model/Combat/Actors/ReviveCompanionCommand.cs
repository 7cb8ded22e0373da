namespace Ashmere.Model.Combat;

using Korvane.Sdk.ModelFramework;

/// <summary>Heals a companion during the fight, for a consumable.</summary>
public sealed class ReviveCompanionCommand : ModelCommand
{
    public ModelRef<CombatHeroModel> Hero = null!;
    public ModelRef<PlayerModel> Player = null!;
    public ModelRef<CombatModel> Combat = null!;

    public ReviveCompanionCommand() { }

    public ReviveCompanionCommand(CombatHeroModel hero, PlayerModel player, CombatModel combat)
    {
        Hero = new ModelRef<CombatHeroModel>(hero);
        Player = new ModelRef<PlayerModel>(player);
        Combat = new ModelRef<CombatModel>(combat);
    }

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        var player = Player.Ref;
        var ged = context.GetGed();
        // Who has none must not be healed for free.
        player.ConsumeItem(new ItemModel { Id = "ConsumableStaminaRegainSingle", Amount = 1 });
        CombatModel.HealCompanion(Hero.Ref, ged);
        Hero.Ref.UpdateFatigue(ged, player.Mission!.Ref.CurrentLevel);
    }
}
