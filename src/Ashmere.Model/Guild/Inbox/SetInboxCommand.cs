namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>The player's inbox has arrived for the first time.</summary>
public sealed class SetInboxCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public Guid InboxId;

    public SetInboxCommand() { }

    public SetInboxCommand(PlayerModel player, Guid inboxId)
    {
        Player = new ModelRef<PlayerModel>(player);
        InboxId = inboxId;
    }

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        if (Player.Ref.InboxId != Guid.Empty)
            throw new InvalidOperationException("Inbox already assigned");
        Player.Ref.InboxId = InboxId;
    }
}
