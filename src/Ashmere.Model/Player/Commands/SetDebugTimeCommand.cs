namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Stamps the model, so that the client notices one that went back in time.</summary>
public sealed class SetDebugTimeCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    public SetDebugTimeCommand() { }

    public SetDebugTimeCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        Player.Ref.DebugTime = context.Time;
    }
}
