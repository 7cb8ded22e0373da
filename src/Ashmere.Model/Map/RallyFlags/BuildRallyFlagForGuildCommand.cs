/*
 * Spends one flag item of the player and publishes a new flag to his guild. The checks come before
 * ConsumeItem, so a refused command costs nothing. The flag leaves here without id and owner;
 * BuildRallyFlagForGuildSharedCommand fills them in when it runs for the guild.
 */
namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Marks a place on the map at which the whole guild can play for a while.</summary>
public sealed class BuildRallyFlagForGuildCommand : ModelCommand
{
    /// <summary>
    /// One key for two lookups: the basic life time in the config and the player's increase of it.
    /// </summary>
    private const string LifeTime = "RallyFlag.LifeTime";

    public ModelRef<PlayerModel> Player = null!;
    public double Latitude;
    public double Longitude;
    public string RallyFlagItemId = "";

    /// <summary>The token of the map region.</summary>
    public string RegionCellId = "";

    public string DisplayName = "";
    public string DisplayLocality = "";

    public BuildRallyFlagForGuildCommand() { }

    /// <summary>
    /// Region and display texts aren't parameters. They stay empty unless the caller sets them
    /// before the command runs, and go into the flag as they are.
    /// </summary>
    public BuildRallyFlagForGuildCommand(PlayerModel player, double latitude, double longitude, string rallyFlagItemId)
    {
        Player = new ModelRef<PlayerModel>(player);
        Latitude = latitude;
        Longitude = longitude;
        RallyFlagItemId = rallyFlagItemId;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        // Ends quietly, while each later check throws.
        if (!SocialHelpers.AreSharedRegionsEnabled(player, ged))
            return;
        var flag = player.GetItem(RallyFlagItemId)
            ?? throw new InvalidOperationException(
                $"Can't build rally flag (flare). Selected rally flag ({RallyFlagItemId}) not found in player's inventory.");
        if (player.GuildId == Guid.Empty)
            throw new InvalidOperationException("Player has to belong to a guild to build a Rally Flag");
        if (!SocialHelpers.AreGuildsEnabled(player, ged))
            throw new InvalidOperationException("Can't build rally flag (flare). Guilds are disabled");
        // Finding the item isn't enough: an amount of 0 or less is refused too.
        if (flag.Amount <= 0)
            throw new InvalidOperationException(
                $"Can't build rally flag (flare). Selected rally flag ({RallyFlagItemId}) amount is not enough.");
        if (ged.Get<Item>(RallyFlagItemId).Type != ItemType.RallyFlag)
            throw new InvalidOperationException($"Can't build rally flag (flare). {RallyFlagItemId} is no rally flag.");

        context.AnalyticsManager.RegisterAnalyzable(flag, null);
        // The level comes from the item found above, so that the consumed item names the same one.
        player.ConsumeItem(new ItemModel { Id = RallyFlagItemId, Amount = 1, Level = flag.Level });
        player.Blackboard.IncreaseCounter(BlackboardModel.CounterRallyFlagsBuilt, 1);
        // Both parts are minutes, added as long, so the product below is reckoned in 64 bits: 60
        // from the config and an increase of 15 make 75 minutes, or 4,500,000 milliseconds.
        var minutes = ged.GetConfig<int>(LifeTime) + (long)player.GetDurationIncrease(LifeTime, ged);
        var rallyFlag = new RallyFlagModel(
            Longitude, Latitude, RallyFlagItemId, "", Guid.Empty, player.GuildId, RegionCellId, DisplayName, DisplayLocality,
            context.Time, minutes * TimeSpan.MillisecondsPerMinute);
        context.AnalyticsManager.RegisterAnalyzable(rallyFlag, null);
        context.PublishCommand(player.GuildId, new BuildRallyFlagForGuildSharedCommand { RallyFlag = rallyFlag });
    }
}
