namespace Ashmere.UX;

using Ashmere.GuildQuest;

public sealed class QuestSeasonEndViewModel(QuestSeasonEndReward reward, Action? onClose) : ViewModelBase
{
    // A tier has the same name and the same light in every column.
    private readonly QuestBoardTierStack_Stack _stack = QuestBoardModel.GetStack(reward.TierLevel, 1, Ged.Instance.QuestBoardTierStack!);

    public TierRewardViewModel Reward { get; } = new(
        Ged.Instance.FindGacha(reward.GachaName, reward.GachaLevel)
            ?? throw new InvalidOperationException($"QuestSeasonEndPopup could not find season end gacha, id: {reward.GachaName}, level: {reward.GachaLevel}"),
        Text("GuildQuest.SeasonEndPopup.RewardTitle"));

    public int TierLevel => reward.TierLevel;
    public string Title => Text("GuildQuest.SeasonEndPopup.Title", GuildQuestClientHelpers.GetSeasonTitle(reward.SeasonId));
    public string TierName => Text(QuestHelpers.GetTierTitleLocalizationId(_stack));
    public string TierReachedText => Text("GuildQuest.SeasonEndPopup.Reached");
    public string TierTitle => Text("GuildQuest.SeasonEndPopup.TierTitle", reward.TierLevel);
    public string CloseButtonText => Text("GuildQuest.SeasonEndPopup.Claim");
    public Sprite? TierEmblem => QuestBoardAssetHolder.Instance.GetTierEmblemSprite(_stack);

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        if (action != "Close")
            return;
        PopupManager.Instance.Close<QuestSeasonEndPopup>();
        onClose?.Invoke();
    }

    private static string Text(string key, params object[] values) => Localization.Instance.GetText(key, values);
}
