/*
 * Execute stores the chosen item on the player and records it in analytics, along with the
 * location when there is one. The location is taken when the command is built for a player, not
 * when it runs.
 */
namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class SetPhotoboothItemCommand : ModelCommand, ILocationAwareCommand
{
    public ModelRef<PlayerModel> Player = null!;
    /// <summary>
    /// Null is stored like any other value and so replaces an earlier choice.
    /// </summary>
    public string? PhotoBoothItem_Id;
    public CommandLocationInfo? Location;

    public SetPhotoboothItemCommand() { }

    public SetPhotoboothItemCommand(PlayerModel player, string? photoBoothItemId)
    {
        Player = new ModelRef<PlayerModel>(player);
        PhotoBoothItem_Id = photoBoothItemId;
        Location = CommandLocationInfo.ProvideLocation();
    }

    public CommandLocationInfo? GetLocation() => Location;

    public override void Execute(ModelCommandContext context)
    {
        var analytics = context.AnalyticsManager.Analytics;
        analytics.RecordField("SetPhotoboothItem_Id", PhotoBoothItem_Id);
        Player.Ref.PhotoBoothItem_Id = PhotoBoothItem_Id;
        Location?.SaveToAnalytics(analytics);
    }
}
