/*
 * Execute brings a player who has already been set up into line with the current time and game
 * data. It reads both from the context once and hands them, with the shared player reference,
 * through a fixed series of steps: level, counters, clock, missions, expired items, talents,
 * contributions and content. Several steps are static helpers of other commands and run inside
 * this one.
 */
namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Makes up, at each later start of the game, for the time and the content that have passed.</summary>
public sealed class RefreshPlayerCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public long InstallationId;

    public RefreshPlayerCommand() { }

    public RefreshPlayerCommand(PlayerModel player, long installationId)
    {
        Player = new ModelRef<PlayerModel>(player);
        InstallationId = installationId;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        var time = context.Time;
        // Level 0 is a player whom SetupNewPlayerCommand hasn't set up yet, and at the cap there
        // is nothing to raise. With a cap of 50, levels 1 to 49 are refreshed.
        if (player.Level != 0 && player.Level < ged.GetConfig<int>("PlayerLevelCap"))
            RefreshPlayerLevelCommand.Execute(context, Player);
        player.InitNewBlackboardCounters(ged);
        ClockCorrection.Apply(player, ged, time);
        MissionDifficultyReductionCommand.ApplyDifficultyReduction(time, context, Player);
        MissionCleanupCommand.CleanupExpiredMissions(time, context, Player);
        ExpiredItemCleanupCommand.ExecuteCleanup(context, Player);
        player.InitPerkTalents(ged);
        player.SafehouseContributions.ExpireContributions(time);
        player.InstallationId = InstallationId;
        // An entry that is already there is left as it is, whatever its amount.
        if (player.GetItem(CurrencyHelpers.ChangeNameToken) == null)
            AddNameChangeToken(context, ged);

        player.BindToContent(context, ged);
        if (FeatureUnlock.IsEnabled(player, ged, GameFeature.ItemExpiration))
        {
            player.PerformItemExpirationCleanup();
            player.ApplyItemExpirations(time);
        }
        // The pattern needs a site that exists and is no longer valid, so null passes by.
        if (player.UnclaimedInfestedSite is { IsValid: false })
            player.UnclaimedInfestedSite = null;
    }

    /// <summary>
    /// The amount comes from the token's startup row, or is 1 when the game data has no such row.
    /// </summary>
    private void AddNameChangeToken(ModelCommandContext context, Ged ged) =>
        Player.Ref.AddItem(
            context.ModelService,
            new ItemModel
            {
                Id = CurrencyHelpers.ChangeNameToken,
                Amount = ged.Find<StartupItem>(CurrencyHelpers.ChangeNameToken)?.Amount ?? 1,
            },
            ged,
            context.AnalyticsManager,
            context.Time,
            ItemAdditionFlags.AllowOverflow,
            null,
            0);
}
