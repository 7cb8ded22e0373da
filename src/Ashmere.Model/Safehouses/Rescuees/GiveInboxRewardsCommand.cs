namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Thanks everybody who helped a safehouse to its new level.</summary>
public sealed class GiveInboxRewardsCommand : TrustedCommand
{
    /// <summary>As the sender knows them. Asked only for those whose inbox the house doesn't know yet.</summary>
    public List<PlayerInbox> Contributors = [];
    public SafehouseModel Safehouse = null!;

    /// <summary>That of the level that was completed.</summary>
    public SafehouseUpgrade CurrentSafehouseDefinition = null!;

    public Guid UpgradedPlayerId;
    public Guid SafehouseRegionId;

    /// <summary>0 when the house has grown. When it has closed, it thanks for those of its last level.</summary>
    public long ClosingTime;

    public override void Execute(ModelCommandContext context)
    {
        var hasClosed = ClosingTime > 0;
        var level = hasClosed ? Safehouse.Level : Safehouse.Level - 1;
        var governorId = Safehouse.GetHighestTotalContributor()?.PlayerId;
        foreach (var contributor in Safehouse.Contributors)
        {
            var playerId = contributor.PlayerId;
            var inboxId = contributor.InboxId != Guid.Empty
                ? contributor.InboxId : Contributors.Find(entry => entry.PlayerId == playerId).InboxId;
            var amount = contributor.GetContributionAt(level) * CurrentSafehouseDefinition.MessageRewardPerRescuee;
            var isFounder = Guid.TryParse(Safehouse.OwnerId, out var founderId) && founderId == playerId;
            // The founder hears of the end also if nobody came.
            if ((amount <= 0 && !(hasClosed && isFounder)) || inboxId == Guid.Empty)
                continue;
            var multiplier = 1.0;
            if (playerId == governorId)
                multiplier += (double)CurrentSafehouseDefinition.InboxGovernorBonus;
            if (isFounder)
                multiplier += (double)CurrentSafehouseDefinition.InboxFounderBonus;
            context.PublishCommand(
                inboxId,
                new ReceiveInboxRewardSharedCommand
                {
                    PlayerId = playerId,
                    Reward = new InboxModel.ItemReward
                    {
                        Time = hasClosed ? ClosingTime : context.Time,
                        ItemId = CurrencyHelpers.SoftCurrency,
                        Amount = (int)Math.Ceiling(amount * multiplier),
                        SenderId = UpgradedPlayerId,
                        SenderLocation = "Location",
                        SafehouseId = Safehouse.Id,
                        SafehouseRegionId = SafehouseRegionId,
                        HasClosed = hasClosed,
                        Survivors = contributor.GetTotalContributions(),
                    },
                });
        }
    }
}
