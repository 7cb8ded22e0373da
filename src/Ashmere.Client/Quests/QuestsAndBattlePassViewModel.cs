namespace Ashmere.UX.ViewModel;

using Ashmere.States;

/// <summary>The player's quests and passes, each behind a tab. New ones show as soon as they come.</summary>
public sealed class QuestsAndBattlePassViewModel : ViewModelBase
{
    public QuestsAndBattlePassViewModel(QuestsAndBattlePassReferences sharedReferences)
    {
        (QuestTab, BattlePassTab) = (new QuestTabViewModel(sharedReferences), new BattlePassTabViewModel(sharedReferences));
        RefreshTabs();
    }

    public QuestTabViewModel QuestTab { get; }
    public BattlePassTabViewModel BattlePassTab { get; }

    /// <summary>Those that have something to show.</summary>
    public List<QuestsAndBattlePassTabViewModel> ActiveTabs { get; private set; } = [];

    public bool IsQuestTabSelected => QuestTab.IsSelected;
    public bool IsBattlePassTabSelected => BattlePassTab.IsSelected;

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        switch (action, item)
        {
            case ("OnTabClicked", QuestsAndBattlePassTabViewModel tab):
                Select(tab);
                break;
            case ("OnQuestCategoryClicked", QuestCategoryViewModel category):
                QuestTab.OnCategoryClicked(category);
                break;
            case ("OnBattlePassCategoryClicked", BattlePassCategoryViewModel category):
                BattlePassTab.OnCategoryClicked(category);
                break;
            case ("OnQuestClaimClicked", QuestViewModel quest):
                quest.OnClaimClicked(sender as MviLinkButton);
                break;
            case ("OnBattlePassMilestoneClaimClicked", BattlePassMilestoneViewModel milestone):
                milestone.OnClaimClicked();
                break;
            case ("OnGetBattlePassClicked", BattlePassCategoryViewModel category):
                category.Buy();
                break;
            case ("OnBattlePassMilestoneUnlockRestClicked", BattlePassMilestoneViewModel milestone):
                milestone.BuyPass();
                break;
            case ("OnRewardItemClicked", QuestsAndBattlePassRewardItemViewModel reward):
                reward.OnClick(sender!.Owner);
                break;
            case ("OnCloseClicked", _):
                StateManager.Instance.ApplyStateTransition("close");
                return;
        }

        MarkDirty();
    }

    public void OnPipelineCommandExecuted(IModelCommand command)
    {
        if (command is not (InitQuestsCommand or InitBattlePassCommand or OnCompleteBattlePassPurchaseCommand or CollectRewardCommand or CollectRewardsCommand))
            return;
        RefreshTabs();
        if (ActiveTabs.Count == 0)
            StateManager.Instance.ApplyStateTransition("close");
        MarkDirty();
    }

    private void RefreshTabs()
    {
        QuestTab.RefreshCategories();
        BattlePassTab.RefreshCategories();
        QuestTab.NextLantern = BattlePassTab.IsActive ? BattlePassTab.SelectedCategory?.Items.Find(step => !step.HasReachedTarget) : null;
        ActiveTabs = [.. new QuestsAndBattlePassTabViewModel[] { QuestTab, BattlePassTab }.Where(tab => tab.IsActive)];
        Select(ActiveTabs.Find(tab => tab.IsSelected) ?? ActiveTabs.FirstOrDefault());
    }

    private void Select(QuestsAndBattlePassTabViewModel? tab) => (QuestTab.IsSelected, BattlePassTab.IsSelected) = (tab == QuestTab, tab == BattlePassTab);
}
