namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Uses consumables to rest all tired heroes of a team, at one price.</summary>
public sealed class HealTeamCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public string ItemId = null!;
    public List<string> TeamIds = null!;

    public HealTeamCommand() { }

    public HealTeamCommand(PlayerModel player, string itemId, List<string> teamIds)
    {
        Player = new ModelRef<PlayerModel>(player);
        ItemId = itemId;
        TeamIds = teamIds;
    }

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        var player = Player.Ref;
        var item = player.GetItem(ItemId);
        var cost = context.GetGed().GetConfig<int>("Healing.TeamCost");
        if ((item?.Amount ?? 0) < cost)
            throw new InvalidOperationException("Trying to heal a team with consumable itemId that has no amount left.");
        if (player.Heroes.Count == 0)
            throw new InvalidOperationException("Trying to a heal team, but no one to be healed found!");

        var tiredHeroes = player.Heroes.FindAll(hero => hero.FatiguedUntilUtcUnixMs > 0 && TeamIds.Contains(hero.Id));
        if (tiredHeroes.Count == 0)
            throw new InvalidOperationException("Tried to heal a team where no one was injured!");
        tiredHeroes.ForEach(hero => hero.FatiguedUntilUtcUnixMs = 0);
        item?.ConsumeAmount(cost);
    }
}
