namespace Ashmere.Model;

/// <summary>The guild is full.</summary>
public sealed class RequestJoinFailedCommand : GuildResponseTrustedCommand
{
    protected override bool IsAccepted => false;
}
