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

    public override void Execute(ModelCommandContext context)
    {
        var governorId = Safehouse.GetHighestTotalContributor()?.PlayerId;
        foreach (var contributor in Safehouse.Contributors)
        {
            var playerId = contributor.PlayerId;
            var inboxId = contributor.InboxId != Guid.Empty
                ? contributor.InboxId : Contributors.Find(entry => entry.PlayerId == playerId).InboxId;
            var amount = contributor.GetContributionAt(Safehouse.Level - 1) * CurrentSafehouseDefinition.MessageRewardPerRescuee;
            if (amount <= 0 || inboxId == Guid.Empty)
                continue;
            var multiplier = 1.0;
            if (playerId == governorId)
                multiplier += (double)CurrentSafehouseDefinition.InboxGovernorBonus;
            if (Guid.TryParse(Safehouse.OwnerId, out var founderId) && founderId == playerId)
                multiplier += (double)CurrentSafehouseDefinition.InboxFounderBonus;
            context.PublishCommand(
                inboxId,
                new ReceiveInboxRewardSharedCommand
                {
                    PlayerId = playerId,
                    Reward = new InboxModel.ItemReward
                    {
                        Time = context.Time,
                        ItemId = CurrencyHelpers.SoftCurrency,
                        Amount = (int)Math.Ceiling(amount * multiplier),
                        SenderId = UpgradedPlayerId,
                        SenderLocation = "Location",
                        SafehouseId = Safehouse.Id,
                        SafehouseRegionId = SafehouseRegionId,
                    },
                });
        }
    }
}
