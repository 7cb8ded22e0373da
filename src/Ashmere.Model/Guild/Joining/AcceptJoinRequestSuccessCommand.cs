namespace Ashmere.Model;

public sealed class AcceptJoinRequestSuccessCommand : GuildResponseTrustedCommand
{
    protected override bool IsAccepted => true;
}
