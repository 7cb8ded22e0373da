namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Asks for the player's inbox, or for a new one.</summary>
public sealed class LoadInboxCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    public LoadInboxCommand() { }

    public LoadInboxCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        if (Player.Ref.InboxId == Guid.Empty)
            context.CreateSharedModel(new InboxModel { OwnerId = context.PublicId });
        else
            context.LoadSharedModel(Player.Ref.InboxId);
    }
}
