/*
 * Lets a rotling strike the player's own figure in the fight and records the damage. Unlike the
 * strikes on companions and rescuees, this one passes no talent event. Health isn't held at zero
 * and may fall below it, which IsDead also takes for death.
 */
namespace Ashmere.Model.Combat;

using Korvane.Sdk.ModelFramework;

public sealed class RotlingAttacksPlayerCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<CombatPlayerModel> Player = null!;
    public ModelRef<RotlingModel> Rotling = null!;
    public ModelRef<CombatModel> Combat = null!;

    public RotlingAttacksPlayerCommand() { }

    public RotlingAttacksPlayerCommand(CombatPlayerModel player, RotlingModel rotling, CombatModel combat)
    {
        Player = new ModelRef<CombatPlayerModel>(player);
        Rotling = new ModelRef<RotlingModel>(rotling);
        Combat = new ModelRef<CombatModel>(combat);
    }

    public override void Execute(ModelCommandContext context)
    {
        var damage = Rotling.Ref.Attack(Combat.Ref.GetTime(context), context.GetGed());
        Player.Ref.Health -= damage;
        context.AnalyticsManager.Analytics.RecordField("damage", (float)damage);
    }
}
