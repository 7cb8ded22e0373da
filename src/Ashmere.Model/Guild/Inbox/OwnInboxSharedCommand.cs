namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Takes something out of an inbox, which only its owner may do.</summary>
public abstract class OwnInboxSharedCommand : SharedCommand
{
    protected virtual string Name => GetType().Name;

    public sealed override void Execute(SharedCommandContext context)
    {
        if (context.GetModel<InboxModel>(Name) is { } inbox && inbox.OwnerId == context.SenderId)
            Execute(inbox, context);
    }

    protected abstract void Execute(InboxModel inbox, SharedCommandContext context);
}
