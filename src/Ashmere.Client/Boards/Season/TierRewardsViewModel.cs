namespace Ashmere.UX.Popup;

using Ashmere.GuildQuest;

public sealed class TierRewardsViewModel(GuildQuestController questController, int tier) : ViewModelBase
{
    /// <summary>In the order in which they are played.</summary>
    public List<BoardRewardEntryViewModel> BoardRewards { get; } =
    [
        .. new[] { "One", "Two", "Three" }
            .Select((number, index) => new BoardRewardEntryViewModel(questController, tier, index, $"QuestTierRewardsPopup.Board{number}RewardTitle")),
    ];

    public BoardRewardEntryViewModel SeasonEndRewards { get; } = new(questController, tier);

    public string TierTitle => Text("QuestTierRewardsPopup.Tier", questController.GuildQuest is { IsFakeBoard: true } ? 1 : tier);
    public string TierName => Text("QuestTierRewardsPopup.Rewards", Text(QuestHelpers.GetTierTitleLocalizationId(Stack)));
    public Sprite? Emblem => QuestBoardAssetHolder.Instance.GetTierEmblemSprite(Stack);
    public string BoardTimer => GuildQuestController.GetSeasonEndTimer(questController.Pipeline);

    private QuestBoardTierStack_Stack? Stack => QuestHelpers.GetCurrentStack(questController.Pipeline.Time, Ged.Instance, tier);

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        if (action == "Close")
            PopupManager.Instance.Close<QuestTierRewardsPopup>();
        else if (action == "ShowTooltip")
            Tooltip.ExplainAbove(sender!.Owner, Text("QuestTiersPopup.Info"), seconds: 0);
    }

    private static string Text(string key, params object[] values) => Localization.Instance.GetText(key, values);
}
