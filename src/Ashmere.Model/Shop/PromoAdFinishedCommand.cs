namespace Ashmere.Model;

public sealed class PromoAdFinishedCommand : VideoAdFinishedCommand
{
    public PromoAdFinishedCommand() { }

    public PromoAdFinishedCommand(PlayerModel player, ViewResult result) : base(player, result) { }
}
