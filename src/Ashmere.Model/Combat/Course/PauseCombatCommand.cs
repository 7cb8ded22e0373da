namespace Ashmere.Model.Combat;

using Korvane.Sdk.ModelFramework;

/// <summary>Stops the clock of the fight, or lets it go on.</summary>
public sealed class PauseCombatCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<CombatModel> Combat = null!;
    public bool Pause;

    public PauseCombatCommand() { }

    public PauseCombatCommand(CombatModel combat, bool pause)
    {
        Combat = new ModelRef<CombatModel>(combat);
        Pause = pause;
    }

    public override void Execute(ModelCommandContext context)
    {
        var combat = Combat.Ref;
        // A second resume would count the same pause again and turn the clock back.
        if (combat.Paused == Pause)
            return;
        combat.Paused = Pause;
        if (Pause)
            combat.PauseStartedTime = context.Time;
        else
            combat.PauseDuration += context.Time - combat.PauseStartedTime;
    }
}
