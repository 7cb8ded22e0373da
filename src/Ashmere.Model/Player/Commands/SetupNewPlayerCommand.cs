/*
 * Execute takes a player at level 0, clears the inventory and checkpoints, sets level, stamps and
 * counters, and gives the startup items. From those items it picks a weapon, a throwable and a
 * companion, then binds the player to the content and saves the first card through
 * SavePlayerInfoCommand. One random model runs through the draws, so their order affects what
 * comes out.
 */
namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>Turns the empty model of a first start into a player who can play.</summary>
public sealed class SetupNewPlayerCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    /// <summary>The player's first public card.</summary>
    public PlayerInfoDiscovery PlayerInfo = null!;

    public string? Country;
    public long InstallationId;

    public SetupNewPlayerCommand() { }

    public SetupNewPlayerCommand(PlayerModel player, PlayerInfoDiscovery playerInfo, string? country, long installationId)
    {
        Player = new ModelRef<PlayerModel>(player);
        PlayerInfo = playerInfo;
        Country = country;
        InstallationId = installationId;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        // Checked before anything is cleared, so a player who has a level keeps inventory and
        // checkpoints. Since level 1 is set below, a second run on the same player throws.
        if (player.Level != 0)
            throw new InvalidOperationException("This operation is not supported for old players");

        var ged = context.GetGed();
        var time = context.Time;
        player.Inventory.Clear();
        player.Checkpoints.Checkpoints.Clear();
        player.Checkpoints.CheckpointTimeStamps.Clear();
        player.Level = 1;
        player.VisitedMissionsForceResetedTimestamp = time;
        player.DifficultyReductionApplyTimestamp = time;
        player.InstallationId = InstallationId;
        SetLevelsWon(ged, player.Blackboard);
        player.InitNewBlackboardCounters(ged);
        context.AnalyticsManager.RegisterAnalyzable(player, null);

        // Seeded with the command's time, so running the command again with the same time starts
        // the same series of random numbers. The cast keeps just the low 32 bits of the time.
        var random = new RandomModel((int)time);
        // Has to come before the three picks, which choose among the items that the player owns.
        AddStartupItems(context, ged, random);
        SetRandomWeapon(ged, random);
        SetRandomThrowable(ged, random);
        SetRandomCompanion(ged, random);
        // A shop that the player already has is kept.
        player.ShopModelRef ??= context.ModelService.CreateDynamicModel<ShopModel>();
        player.BindToContent(context, ged);
        // None skips both the token check and the record of a name change, so the first name is
        // free.
        SavePlayerInfoCommand.SavePlayerInfo(context, Player, PlayerInfo, Country, NameUpdateType.None);
    }

    public void SetRandomWeapon(Ged ged, RandomModel random) =>
        Player.Ref.CurrentWeaponId = PickItem(ged, random, ItemType.Weapon);

    public void SetRandomThrowable(Ged ged, RandomModel random) =>
        Player.Ref.CurrentThrowableId = PickItem(ged, random, ItemType.Grenade);

    public void SetRandomCompanion(Ged ged, RandomModel random) =>
        Player.Ref.CurrentCompanionId = PickItem(ged, random, ItemType.Hero);

    /// <summary>
    /// The raider counters start from values in the game data, the other two from fixed ones, 1 for
    /// encounters and 0 for infested levels.
    /// </summary>
    private static void SetLevelsWon(Ged ged, BlackboardModel blackboard)
    {
        var raiderLevel = ged.GetConfig<int>("HumanEnemies.DefaultRaiderLevelsWon");
        var raiderBaseLevel = ged.GetConfig<int>("HumanEnemies.DefaultRaiderBaseLevelsWon");
        blackboard.SetCounter(BlackboardModel.LocksEncounterLevelWon, 1);
        blackboard.SetCounter(BlackboardModel.LocksRaiderLevelWon, raiderLevel);
        blackboard.SetCounter(BlackboardModel.LocksRaiderBaseLevelWon, raiderBaseLevel);
        blackboard.SetCounter(BlackboardModel.LocksInfestedLevelWon, 0);
    }

    private void AddStartupItems(ModelCommandContext context, Ged ged, RandomModel random)
    {
        // Game data without startup rows gives the player nothing, and the picks that follow then
        // find no items.
        foreach (var row in ged.StartupItem ?? [])
        {
            // A row with variants gives one of them instead of its own id. With 3 variants, a draw
            // of 0.7 makes 2.1, which is floored to index 2, the last one.
            var id = row.Variant is { Count: > 0 } variants
                ? variants[(int)FixedPoint.Floor(random.Next() * variants.Count)].VariantId : row.Id;
            Player.Ref.AddItem(
                context.ModelService,
                new ItemModel { Id = id, Amount = row.Amount },
                ged,
                context.AnalyticsManager,
                context.Time,
                ItemAdditionFlags.AllowOverflow,
                null,
                0);
        }
    }

    /// <summary>
    /// Gives the empty text when the player owns nothing of that type, so a missing kind of item
    /// doesn't stop the setup.
    /// </summary>
    private string PickItem(Ged ged, RandomModel random, ItemType type)
    {
        var items = Player.Ref.FilterItemsWith(ged, type);
        return items.Count == 0 ? "" : random.GetRandomElement(items, false).Id;
    }
}
