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
        var (hero, player, ged) = (Hero.Ref, Player.Ref, context.GetGed());
        // He may have fallen under the finger that gave it.
        if (hero.IsDead)
            return;
        var missionLevel = player.Mission!.Ref.CurrentLevel;
        // Who has none must not be healed for free.
        player.ConsumeItem(new ItemModel { Id = "ConsumableStaminaRegainSingle", Amount = 1 });
        CombatModel.HealCompanion(hero, ged);
        hero.UpdateFatigue(ged, missionLevel);
    }
}
