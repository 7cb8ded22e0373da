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
        foreach (var contributor in Safehouse.Contributors)
        {
            var playerId = contributor.PlayerId;
            var inboxId = contributor.InboxId != Guid.Empty
                ? contributor.InboxId : Contributors.Find(entry => entry.PlayerId == playerId).InboxId;
            var amount = Safehouse.GetThanks(contributor, level, CurrentSafehouseDefinition);
            var isFounder = Guid.TryParse(Safehouse.OwnerId, out var founderId) && founderId == playerId;
            // The founder hears of the end also if nobody came.
            if ((amount <= 0 && !(hasClosed && isFounder)) || inboxId == Guid.Empty)
                continue;
            context.PublishCommand(
                inboxId,
                new ReceiveInboxRewardSharedCommand
                {
                    PlayerId = playerId,
                    Reward = new InboxModel.ItemReward
                    {
                        Time = hasClosed ? ClosingTime : context.Time,
                        ItemId = CurrencyHelpers.SoftCurrency,
                        Amount = amount,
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
