namespace Ashmere.Model.Combat;

using Korvane.Sdk.ModelFramework;

/// <summary>A lesson lets all rotlings attack.</summary>
public sealed class AggroAllRotlingsCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<CombatModel> Combat = null!;

    public AggroAllRotlingsCommand() { }

    public AggroAllRotlingsCommand(CombatModel combat) => Combat = new ModelRef<CombatModel>(combat);

    public override void Execute(ModelCommandContext context)
    {
        foreach (var rotling in Combat.Ref.Rotlings)
            rotling.AggroLevel = AggroLevel.Attack;
    }
}
