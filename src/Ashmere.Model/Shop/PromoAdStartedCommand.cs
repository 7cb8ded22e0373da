namespace Ashmere.Model;

public sealed class PromoAdStartedCommand : VideoAdStartedCommand
{
    public PromoAdStartedCommand() { }

    public PromoAdStartedCommand(PlayerModel player, int localTimeZoneDifference) : base(player, localTimeZoneDifference) { }
}
