namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Asks the player's own inbox for something, as long as guilds are open to the player.</summary>
public abstract class InboxCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    protected InboxCommand() { }

    protected InboxCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    protected virtual bool NeedsGuilds => true;

    public sealed override void Execute(ModelCommandContext context)
    {
        if (!NeedsGuilds || SocialHelpers.AreGuildsEnabled(Player.Ref, context.GetGed()))
            context.PublishCommand(Player.Ref.InboxId, CreateSharedCommand());
    }

    protected abstract SharedCommand CreateSharedCommand();
}
