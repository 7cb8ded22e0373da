namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Leaves a guild's answer in the inbox of the player who asked to join.</summary>
public abstract class GuildResponseTrustedCommand : TrustedCommand, IReadOnlyModelCommand
{
    public Guid GuildId;
    public Guid InboxId;
    public PendingGuildJoinRequest? Request;

    /// <summary>The player who asked. Empty when nobody waits for an answer.</summary>
    public Guid PlayerId;

    protected abstract bool IsAccepted { get; }

    public sealed override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.Analytics.RecordField("GuildId", GuildId);
        if (PlayerId != Guid.Empty)
            context.PublishCommand(
                InboxId, new AddGuildResponseSharedCommand(PlayerId, GuildId, IsAccepted, context.Time, Request));
    }
}
