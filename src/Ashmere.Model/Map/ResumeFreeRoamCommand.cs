namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

public sealed class ResumeFreeRoamCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public bool ResumeAddingPausedTime;

    public ResumeFreeRoamCommand() { }

    public ResumeFreeRoamCommand(PlayerModel player, bool resumeAddingPausedTime)
    {
        Player = new ModelRef<PlayerModel>(player);
        ResumeAddingPausedTime = resumeAddingPausedTime;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        if (!player.IsFreeRoaming
            || !player.IsFreeRoamPaused
            || !FeatureUnlock.IsEnabled(player, context.GetGed(), GameFeature.FreeRoamMode))
            return;
        if (ResumeAddingPausedTime)
        {
            var pausedTime = context.Time - player.FreeRoamPauseStartedTimestamp;
            player.FreeRoamStartedTimestamp += pausedTime;
            player.FreeRoamEndedTimestamp += pausedTime;
            player.FreeRoamExtendedTimeEndTimestamp += pausedTime;
        }
        player.IsFreeRoamPaused = false;
    }
}
