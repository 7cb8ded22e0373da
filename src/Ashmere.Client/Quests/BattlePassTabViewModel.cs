namespace Ashmere.UX.ViewModel;

public sealed class BattlePassTabViewModel(QuestsAndBattlePassReferences sharedReferences)
    : QuestsAndBattlePassTabViewModel<BattlePassCategoryViewModel>(sharedReferences, GameFeature.BattlePass)
{
    /// <summary>A single pass gives the tab its name.</summary>
    public override string LocalizedTitle =>
        Categories is [var only] ? only.LocalizedTitle : Localization.Instance.GetText("QuestsAndBattlePassPopup.BattlePassTab.Title");

    protected override List<BattlePassCategoryViewModel> CreateCategories() =>
        [.. SharedReferences.Controller.BattlePasses.Select(pass => new BattlePassCategoryViewModel(SharedReferences, pass))];
}
