/*
 * Forgets how the player's last fight ended by setting the results to null.
 */
namespace Ashmere.Model.Combat;

using Korvane.Sdk.ModelFramework;

public sealed class ClearCombatResultsCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    public ClearCombatResultsCommand() { }

    public ClearCombatResultsCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    /// <summary>
    /// Player must be set by then, which the constructor without parameters doesn't do.
    /// </summary>
    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        Player.Ref.LastCombatResults = null;
    }
}
