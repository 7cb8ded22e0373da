namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Forgets promotions that are gone or may show again.</summary>
public sealed class PromoSeenCleanCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public List<string> PromoIds = null!;

    public PromoSeenCleanCommand() { }

    public PromoSeenCleanCommand(PlayerModel player, List<string> promoIds)
    {
        Player = new ModelRef<PlayerModel>(player);
        PromoIds = promoIds;
    }

    public override void Execute(ModelCommandContext context)
    {
        foreach (var id in PromoIds)
            Player.Ref.PromosSeen.Remove(id);
    }
}
