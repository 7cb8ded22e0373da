namespace Ashmere.Model.SupportCommands;

using Korvane.Sdk.ModelFramework;

/// <summary>Withdraws the request to leave the guild.</summary>
public sealed class CancelForceLeaveGuildSupportCommand : PlayerSupportCommand
{
    public override void Execute(ModelCommandContext context) => Player.Ref.ForceLeaveGuildId = Guid.Empty;
}
