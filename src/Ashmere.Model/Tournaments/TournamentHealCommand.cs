namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Heals all companions of a loadout for one price.</summary>
public sealed class TournamentHealCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public int TournamentIndex;

    public TournamentHealCommand() { }

    public TournamentHealCommand(PlayerModel player, int tournamentIndex)
    {
        Player = new ModelRef<PlayerModel>(player);
        TournamentIndex = tournamentIndex;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        if (!FeatureUnlock.IsEnabled(player, ged, GameFeature.Tournament))
            throw new AccessViolationException();
        var companions = player.GetTournamentLoadOut(TournamentIndex)?.Companions ?? [];
        var heroes = player.Heroes.FindAll(hero => companions.Contains(hero.Id));
        var food = player.GetFood(ged);
        if (heroes.Count == 0 || food == null)
            throw new InvalidOperationException();
        player.ConsumeItem(new ItemModel { Id = food.Id, Amount = ged.GetConfig<int>("Healing.TeamCost") }); // Fails without enough.
        heroes.ForEach(hero => hero.FatiguedUntilUtcUnixMs = 0);
    }
}
