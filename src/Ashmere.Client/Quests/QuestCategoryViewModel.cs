namespace Ashmere.UX.ViewModel;

/// <summary>Quests that come and go together.</summary>
public sealed class QuestCategoryViewModel(QuestsAndBattlePassReferences sharedReferences, QuestsCategoryData category)
    : QuestsAndBattlePassTabCategoryViewModel("QuestCategory", category.UIName, category.ExpiryTime)
{
    public List<QuestViewModel> Items { get; } = category.QuestsProgress.ConvertAll(quest => new QuestViewModel(sharedReferences, quest));
    public override string LocalizedDescription => AllQuestsClaimed ? Localize("Completion") : base.LocalizedDescription;
    public bool AllQuestsClaimed => QuestsAndBattlePassController.AllQuestsCompletedInCategory(category);
    public override int NotificationCount => Items.Count(quest => quest.CanClaim);
    public bool IsEvening => UIName == "Evening";
}
