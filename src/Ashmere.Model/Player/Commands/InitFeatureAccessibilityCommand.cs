namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Opens the features that are to be open to everyone.</summary>
public sealed class InitFeatureAccessibilityCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    public InitFeatureAccessibilityCommand() { }

    public InitFeatureAccessibilityCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    public override void Execute(ModelCommandContext context)
    {
        var checkpoints = Player.Ref.Checkpoints;
        foreach (var config in context.ContentManager.GetContent<FeatureAccessibilityConfig[]>("FeatureAccessibilityConfig") ?? [])
            foreach (var item in config.Items ?? [])
                if (!string.IsNullOrEmpty(item.CheckpointToBePassed) && !checkpoints.IsPassed(item.CheckpointToBePassed))
                    checkpoints.SetPassed(item.CheckpointToBePassed, context.Time);
    }
}
