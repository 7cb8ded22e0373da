/*
 * Marks the fight as fled from, which lets EndCombatCommand close it while rotlings remain and the
 * player still lives.
 */
namespace Ashmere.Model.Combat;

using Korvane.Sdk.ModelFramework;

public sealed class SetFleeCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<CombatModel> Combat = null!;

    public SetFleeCommand() { }

    public SetFleeCommand(CombatModel combat) => Combat = new ModelRef<CombatModel>(combat);

    public override void Execute(ModelCommandContext context) => Combat.Ref.Flee = true;
}
