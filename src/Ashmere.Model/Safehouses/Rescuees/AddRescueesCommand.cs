namespace Ashmere.Model;

using Ashmere.Model.Combat;
using Korvane.Sdk.ModelFramework;

/// <summary>Takes those who were saved in a won fight along, once.</summary>
public sealed class AddRescueesCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public ModelRef<CombatModel> Combat = null!;

    public AddRescueesCommand() { }

    public AddRescueesCommand(CombatModel combat, PlayerModel player)
    {
        Combat = new ModelRef<CombatModel>(combat);
        Player = new ModelRef<PlayerModel>(player);
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var combat = Combat.Ref;
        context.AnalyticsManager.RegisterAnalyzable(player, null);
        if (player.LastCombatResults is not { Victorious: true } || combat.AreRescueesAdded)
            return;
        combat.AreRescueesAdded = true;
        var amount = player.AddItem(
            context.ModelService,
            new ItemModel { Id = CurrencyHelpers.Rescuee, Amount = combat.GetAliveRescuees().Count },
            context.GetGed(),
            context.AnalyticsManager,
            context.Time,
            ItemAdditionFlags.UseSoftAndHardCaps,
            null,
            0);
        UpdateQuestProgressHelper.ExecuteUpdates(
            new UpdateQuestProgressData { QuestHooks = [QuestHook.SaveRescuee], Count = amount }, Player, context);
    }
}
