namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class PromoSeenCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public string _promoItemId = null!;

    public PromoSeenCommand() { }

    public PromoSeenCommand(PlayerModel player, string promoItemId)
    {
        Player = new ModelRef<PlayerModel>(player);
        _promoItemId = promoItemId;
    }

    public override void Execute(ModelCommandContext context) => Player.Ref.PromosSeen.TryAdd(_promoItemId, context.Time);
}
