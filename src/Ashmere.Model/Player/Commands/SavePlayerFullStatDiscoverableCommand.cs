/*
 * Execute asks NeedToSave first and does nothing when a save isn't due. Otherwise it stamps the
 * player with the time, which starts the next wait, puts the player's public id on the statistics
 * and publishes them.
 */
namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Publishes the player's statistics, but not too often.</summary>
public sealed class SavePlayerFullStatDiscoverableCommand : ModelCommand
{
    public const int MinLevelToSave = 3;

    private const int DefaultMinutes = 24 * 60;

    public ModelRef<PlayerModel> Player = null!;
    public PlayerFullStatsDiscovery PlayerFullStat = null!;

    public SavePlayerFullStatDiscoverableCommand() { }

    public SavePlayerFullStatDiscoverableCommand(PlayerModel player, PlayerFullStatsDiscovery playerFullStat)
    {
        Player = new ModelRef<PlayerModel>(player);
        PlayerFullStat = playerFullStat;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        if (!NeedToSave(player, context.GetGed(), context.Time))
            return;
        player.LastFullStatDiscoverableSaveTimestamp = context.Time;
        PlayerFullStat.PlayerId = context.PublicId;
        context.SaveDiscoverable(PlayerFullStat);
    }

    /// <summary>
    /// Static and without side effects, so a caller can ask before building the statistics.
    /// </summary>
    public static bool NeedToSave(PlayerModel playerModel, Ged ged, long time)
    {
        if (playerModel.Level < MinLevelToSave)
            return false;
        // A stamp of 0 means that nothing was saved yet, so the first save needn't wait.
        if (playerModel.LastFullStatDiscoverableSaveTimestamp == 0)
            return true;
        var minutes = ged.Find<Configuration>("PlayerFullStatMinutesForNextSave")?.IntValue ?? DefaultMinutes;
        // A setting of 0 minutes turns the wait off. By default it is 1440 minutes, or 86400000
        // milliseconds; exactly that long isn't enough, one millisecond more is.
        return minutes == 0
            || time - playerModel.LastFullStatDiscoverableSaveTimestamp > minutes * TimeSpan.MillisecondsPerMinute;
    }
}
