namespace Ashmere.Model.SupportCommands;

using Korvane.Sdk.ModelFramework;

/// <summary>
/// What customer support does for one player. Support's tool finds each command by its full name and fills it by the names
/// of its fields, so neither may change.
/// </summary>
public abstract class PlayerSupportCommand : SupportCommand
{
    public ModelRef<PlayerModel> Player = null!;

    public override void SetModelRefs(ModelManager modelManager) =>
        Player = new ModelRef<PlayerModel>((PlayerModel)modelManager.Primary);

    /// <summary>Does nothing for a player without a guild.</summary>
    protected void PublishToGuild(ModelCommandContext context, ISharedCommand command)
    {
        if (Player.Ref.GuildId != Guid.Empty)
            context.PublishCommand(Player.Ref.GuildId, command);
    }
}
