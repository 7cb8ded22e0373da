namespace Ashmere.UX.ViewModel;

public sealed class QuestTabViewModel(QuestsAndBattlePassReferences sharedReferences)
    : QuestsAndBattlePassTabViewModel<QuestCategoryViewModel>(sharedReferences, GameFeature.Quests)
{
    public override string LocalizedTitle => Localization.Instance.GetText("QuestsAndBattlePassPopup.QuestTab.Title");

    /// <summary>The first one of the season that is still dark; null after the last.</summary>
    public BattlePassMilestoneViewModel? NextLantern { get; internal set; }

    /// <summary>Whoever has done everything for today sees what tomorrow's candles lead to.</summary>
    public bool ShowsNextLantern => NextLantern != null && SelectedCategory is { AllQuestsClaimed: true };

    protected override List<QuestCategoryViewModel> CreateCategories() =>
        [.. SharedReferences.Controller.Categories.Select(category => new QuestCategoryViewModel(SharedReferences, category))];
}
