namespace Ashmere.Model;

using Ashmere.Model.Content;

/// <summary>Each item of a stash may come in plenty.</summary>
public sealed class MoreStashRewards : PerkTalent
{
    /// <summary>Which items of the last stash did.</summary>
    public readonly HashSet<int> DoubledItems = [];

    public override float GetPerkTalentDisplayValue(Perk perk, int level, Ged ged) => PerkHelpers.GetPower(perk.Id, level, ged);

    protected override void Subscribe(TalentEventProxy talentEvents) =>
        talentEvents.OnOpenStash.Subscribe(this, stash =>
        {
            DoubledItems.Clear();
            foreach (var (i, item) in stash.Gacha.Items.Index())
                if (IsTriggered(stash.Random))
                {
                    RewardTalent.Raise(item, GetPayload());
                    DoubledItems.Add(i);
                }
        });
}
