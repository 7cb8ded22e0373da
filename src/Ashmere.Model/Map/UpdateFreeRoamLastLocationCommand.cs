namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.Analytics.Model;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>Remembers where the avatar is.</summary>
public sealed class UpdateFreeRoamLastLocationCommand : ModelCommand, IOmitModelAnalyticsCommand, IIgnoreMviUpdates
{
    public ModelRef<PlayerModel> Player = null!;
    public FixedPoint LastFreeRoamLatitude;
    public FixedPoint LastFreeRoamLongitude;
    public bool UpdateOutOfMovementPhase;

    public UpdateFreeRoamLastLocationCommand() { }

    public UpdateFreeRoamLastLocationCommand(
        PlayerModel player,
        FixedPoint lastFreeRoamLatitude,
        FixedPoint lastFreeRoamLongitude,
        bool updateOutOfMovementPhase)
    {
        Player = new ModelRef<PlayerModel>(player);
        LastFreeRoamLatitude = lastFreeRoamLatitude;
        LastFreeRoamLongitude = lastFreeRoamLongitude;
        UpdateOutOfMovementPhase = updateOutOfMovementPhase;
    }

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        var player = Player.Ref;
        if (!FeatureUnlock.IsEnabled(player, context.GetGed(), GameFeature.FreeRoamMode))
            return;
        if (!player.IsFreeRoamTimeValid(context.Time))
            throw new InvalidOperationException("Player is not in FreeRoam mode");
        if (!player.IsFreeRoamMovementAllowed(context.Time) && !UpdateOutOfMovementPhase)
            throw new InvalidOperationException("Player FreeRoam movement is not allowed");
        player.FreeRoamLastLatitude = LastFreeRoamLatitude;
        player.FreeRoamLastLongitude = LastFreeRoamLongitude;
    }
}
