/*
 * Lets a rotling strike a rescuee. The raw damage goes through the talent handlers first, and what
 * they leave in the parameters is both taken from the health and recorded. It isn't capped at the
 * remaining health, so the record can exceed what the rescuee had left.
 */
namespace Ashmere.Model.Combat;

using Korvane.Sdk.ModelFramework;

public sealed class RotlingAttacksRescueeCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public ModelRef<CombatRescueeModel> Rescuee = null!;
    public ModelRef<RotlingModel> Rotling = null!;

    public RotlingAttacksRescueeCommand() { }

    public RotlingAttacksRescueeCommand(PlayerModel player, CombatRescueeModel rescuee, RotlingModel rotling)
    {
        Player = new ModelRef<PlayerModel>(player);
        Rescuee = new ModelRef<CombatRescueeModel>(rescuee);
        Rotling = new ModelRef<RotlingModel>(rotling);
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var rescuee = Rescuee.Ref;
        var time = player.Combat!.GetTime(context);
        var parameters = new RotlingAttacksRescueeParameters(rescuee, Rotling.Ref.Attack(time, context.GetGed()), time);
        player.TalentEvents.OnRotlingAttacksRescuee.Invoke(parameters, null);
        rescuee.Health -= parameters.Damage;
        context.AnalyticsManager.Analytics.RecordField("damage", (float)parameters.Damage);
    }
}
