namespace Ashmere.UX.ViewModel;

public sealed class QuestTabViewModel(QuestsAndBattlePassReferences sharedReferences)
    : QuestsAndBattlePassTabViewModel<QuestCategoryViewModel>(sharedReferences, GameFeature.Quests)
{
    public override string LocalizedTitle => Localization.Instance.GetText("QuestsAndBattlePassPopup.QuestTab.Title");

    protected override List<QuestCategoryViewModel> CreateCategories() =>
        [.. SharedReferences.Controller.Categories.Select(category => new QuestCategoryViewModel(SharedReferences, category))];
}
