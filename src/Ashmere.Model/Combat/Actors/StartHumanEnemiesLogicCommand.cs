namespace Ashmere.Model.Combat;

using Korvane.Sdk.ModelFramework;

/// <summary>The first shot has fallen: heroes on both sides begin to leave their covers.</summary>
public sealed class StartHumanEnemiesLogicCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<CombatModel> Combat = null!;

    public StartHumanEnemiesLogicCommand() { }

    public StartHumanEnemiesLogicCommand(CombatModel combat) => Combat = new ModelRef<CombatModel>(combat);

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        Combat.Ref.StartHumanEnemiesLogic(Combat.Ref.GetTime(context), context.GetGed());
    }
}
