namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

public sealed class GuildRewardReceiveGachaTrustedCommand : TrustedCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public GuildRewardNotification[] Notifications = [];

    /// <summary>When the player asked for the rewards.</summary>
    public long Time;

    public override void Execute(ModelCommandContext context)
    {
        var ged = context.GetGed();
        foreach (var notification in Notifications)
            if (FindProblem(notification, ged, context.PublicId) is { } problem)
                context.VexoContext.LoggingService.Error(() => $"Guild reward '{notification.RewardId}' {problem}");
            else
                Player.Ref.AwardedRewards.Add(context
                    .CreateGachaGenerator(Player.Ref, ged.Get<GuildReward>(notification.RewardId!).GachaName, 1, 0, GachaSource.GuildReward)
                    .GetGacha());
    }

    private string? FindProblem(GuildRewardNotification notification, Ged ged, Guid playerId)
    {
        if (ged.Find<GuildReward>(notification.RewardId ?? "") is not { } reward)
            return "could not be found.";
        if (notification.HasExpired(Time))
            return "has expired.";
        return !reward.CanSenderClaim && notification.SenderId == playerId ? "cannot be claimed by sender." : null;
    }
}
