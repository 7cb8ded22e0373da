namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class CompleteStoryCheckpointCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public string Checkpoint = null!;

    public CompleteStoryCheckpointCommand() { }

    public CompleteStoryCheckpointCommand(PlayerModel player, string checkpoint)
    {
        Player = new ModelRef<PlayerModel>(player);
        Checkpoint = checkpoint;
    }

    public override void Execute(ModelCommandContext context)
    {
        Player.Ref.Checkpoints.SetPassed(Checkpoint, context.Time);
        context.AnalyticsManager.Analytics.RecordField("Checkpoint", Checkpoint);
    }
}
