namespace Ashmere.Model;

/// <summary>The guild is full, or an officer said no.</summary>
public sealed class AcceptJoinFailedCommand : GuildResponseTrustedCommand
{
    protected override bool IsAccepted => false;
}
