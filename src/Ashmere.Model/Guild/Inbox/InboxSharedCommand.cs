namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>
/// Leaves something in a player's inbox. Inbox ids come from other players' games, so the inbox takes only what is for
/// its owner.
/// </summary>
public abstract class InboxSharedCommand : SharedCommand
{
    /// <summary>Whom it is for.</summary>
    public Guid PlayerId;

    public sealed override void Execute(SharedCommandContext context)
    {
        if (context.GetModel<InboxModel>(GetType().Name) is { } inbox && inbox.OwnerId == PlayerId)
            Execute(inbox, context);
    }

    protected abstract void Execute(InboxModel inbox, SharedCommandContext context);
}
