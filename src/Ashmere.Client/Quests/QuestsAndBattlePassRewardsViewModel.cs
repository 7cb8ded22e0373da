namespace Ashmere.UX.ViewModel;

/// <summary>What a quest or a milestone will bring: a few things, or the chest that holds more than have room.</summary>
public sealed class QuestsAndBattlePassRewardsViewModel : ViewModelBase
{
    /// <param name="id">The one that the reward was rolled for.</param>
    /// <param name="gacha">The reward's name and level.</param>
    /// <param name="time">When it was rolled.</param>
    public QuestsAndBattlePassRewardsViewModel(
        QuestsAndBattlePassReferences sharedReferences, string id, (string Name, int Level) gacha, long time, GachaSource source, int itemCapacity)
    {
        var reward = ProgressionReward.Preview(Ged.Instance, sharedReferences.Player, id, gacha, time, source);
        var row = Ged.Instance.FindGacha(gacha.Name, gacha.Level);
        Items = reward.Items.Count > itemCapacity && row != null
            ? [new QuestsAndBattlePassRewardItemViewModel(reward, row)]
            :
            [
                .. from entry in reward.Items.Index()
                   where sharedReferences.Player.HasUseFor(entry.Item.Id)
                   select new QuestsAndBattlePassRewardItemViewModel(entry.Item, entry.Index < reward.ItemsMetadata.Count && reward.ItemsMetadata[entry.Index].IsDropItem),
            ];
    }

    public List<QuestsAndBattlePassRewardItemViewModel> Items { get; }
}
