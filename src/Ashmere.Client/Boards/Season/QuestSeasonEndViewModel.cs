namespace Ashmere.UX;

using Ashmere.GuildQuest;

public sealed class QuestSeasonEndViewModel(QuestSeasonEndReward reward, Action? onClose) : ViewModelBase
{
    public TierRewardViewModel Reward { get; } = new(
        Ged.Instance.FindGacha(reward.GachaName, reward.GachaLevel)
            ?? throw new InvalidOperationException($"QuestSeasonEndPopup could not find season end gacha, id: {reward.GachaName}, level: {reward.GachaLevel}"),
        Text("GuildQuest.SeasonEndPopup.RewardTitle"));

    /// <summary>A guild that has risen above all tiers is in the highest.</summary>
    public int TierLevel { get; } = Ged.Instance.QuestBoardTierStack!.Where(row => row.Tier <= reward.TierLevel).Max(row => row.Tier);

    public string Title => Text("GuildQuest.SeasonEndPopup.Title", GuildQuestClientHelpers.GetSeasonTitle(reward.SeasonId));
    public string TierName => Text(QuestHelpers.GetTierTitleLocalizationId(Stack));
    public string TierReachedText => Text("GuildQuest.SeasonEndPopup.Reached");
    public string TierTitle => Text("GuildQuest.SeasonEndPopup.TierTitle", TierLevel);
    public string CloseButtonText => Text("GuildQuest.SeasonEndPopup.Claim");
    public Sprite? TierEmblem => QuestBoardAssetHolder.Instance.GetTierEmblemSprite(Stack);

    // A tier has the same name and the same light in every column.
    private QuestBoardTierStack_Stack Stack => QuestBoardModel.GetStack(TierLevel, 1, Ged.Instance.QuestBoardTierStack!);

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        if (action != "Close")
            return;
        PopupManager.Instance.Close<QuestSeasonEndPopup>();
        onClose?.Invoke();
    }

    private static string Text(string key, params object[] values) => Localization.Instance.GetText(key, values);
}
