/*
 * Makes the present fight time the hero's AggressionStartTime, from which IsInCover reckons: he
 * can still count as covered at that exact moment, then as out, and by that reckoning not as back
 * before PeekInterval has passed.
 */
namespace Ashmere.Model.Combat;

using Korvane.Sdk.ModelFramework;

/// <summary>Sends a hero out of its cover.</summary>
public sealed class ForceExitCoverCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<CombatHeroModel> Hero = null!;
    public ModelRef<CombatModel> Combat = null!;

    public ForceExitCoverCommand() { }

    public ForceExitCoverCommand(CombatHeroModel hero, CombatModel combat)
    {
        Hero = new ModelRef<CombatHeroModel>(hero);
        Combat = new ModelRef<CombatModel>(combat);
    }

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        Hero.Ref.ForceExitCover(Combat.Ref.GetTime(context));
    }
}
