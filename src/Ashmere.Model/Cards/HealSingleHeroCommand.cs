namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Uses a consumable to rest a tired hero.</summary>
public sealed class HealSingleHeroCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public string ItemId = null!;
    public string HeroId = null!;

    public HealSingleHeroCommand() { }

    public HealSingleHeroCommand(PlayerModel player, string itemId, string heroId)
    {
        Player = new ModelRef<PlayerModel>(player);
        ItemId = itemId;
        HeroId = heroId;
    }

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        var player = Player.Ref;
        var item = player.GetItem(ItemId);
        var cost = context.GetGed().GetConfig<int>("Healing.SingleCharacterCost");
        if ((item?.Amount ?? 0) < cost)
            throw new InvalidOperationException("Trying to heal a hero with consumable itemId that has no items left.");
        if (player.Heroes.Count == 0)
            throw new InvalidOperationException("Trying to a heal hero, but no heroes!");

        if (player.GetHero(HeroId) is not { } hero)
            return;
        if (hero.FatiguedUntilUtcUnixMs < 1)
            throw new InvalidOperationException("Trying to a heal hero that is not on fatigue cooldown!");
        hero.FatiguedUntilUtcUnixMs = 0;
        item?.ConsumeAmount(cost);
    }
}
