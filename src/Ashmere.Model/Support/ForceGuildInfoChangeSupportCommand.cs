namespace Ashmere.Model.SupportCommands;

using Korvane.Sdk.ModelFramework;

/// <summary>Takes texts of the player's guild away that hurt others.</summary>
public sealed class ForceGuildInfoChangeSupportCommand : PlayerSupportCommand
{
    public bool ForceNameChange;
    public bool ForceTagChange;
    public bool ForceDescriptionChange;

    public override void Execute(ModelCommandContext context) =>
        PublishToGuild(context, new ForceGuildInfoChangeSharedCommand
        {
            GuildId = Player.Ref.GuildId,
            ResetName = ForceNameChange,
            ResetTag = ForceTagChange,
            ResetDescription = ForceDescriptionChange,
        });
}
