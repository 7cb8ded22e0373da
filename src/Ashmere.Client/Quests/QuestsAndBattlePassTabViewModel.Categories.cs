namespace Ashmere.UX.ViewModel;

/// <summary>What all tabs have in common: categories, of which one is shown.</summary>
public abstract class QuestsAndBattlePassTabViewModel<TCategory>(QuestsAndBattlePassReferences sharedReferences, GameFeature feature)
    : QuestsAndBattlePassTabViewModel(sharedReferences, feature)
    where TCategory : QuestsAndBattlePassTabCategoryViewModel
{
    public List<TCategory> Categories { get; private set; } = [];

    /// <summary>The last one stays in sight while its tab goes.</summary>
    public TCategory? SelectedCategory { get; private set; }

    public override int NotificationCount => Categories.Sum(category => category.NotificationCount);
    public override string UiTargetName => typeof(TCategory).FullName!;
    protected override bool HasCategories => Categories.Count > 0;

    public void OnCategoryClicked(TCategory chosen)
    {
        SelectedCategory?.IsSelected = false;
        chosen.IsSelected = true;
        SelectedCategory = chosen;
    }

    /// <summary>The chosen category stays chosen, or else the one in its place.</summary>
    public override void RefreshCategories()
    {
        var index = Categories.FindIndex(category => category.IsSelected);
        var name = SelectedCategory?.UIName;
        Categories = CreateCategories();
        if (Categories.Count > 0)
            OnCategoryClicked(Categories.Find(category => category.UIName == name) ?? Categories[Math.Clamp(index, 0, Categories.Count - 1)]);
    }

    protected abstract List<TCategory> CreateCategories();
}
