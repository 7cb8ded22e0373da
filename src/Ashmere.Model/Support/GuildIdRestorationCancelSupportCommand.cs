namespace Ashmere.Model.SupportCommands;

using Korvane.Sdk.ModelFramework;

/// <summary>Withdraws the request to bring the player back into a guild.</summary>
public sealed class GuildIdRestorationCancelSupportCommand : PlayerSupportCommand
{
    public override void Execute(ModelCommandContext context) => Player.Ref.GuildIdToRestore = Guid.Empty;
}
