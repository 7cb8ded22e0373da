namespace Ashmere.UX.ViewModel;

/// <summary>One of the screen's tabs.</summary>
public abstract class QuestsAndBattlePassTabViewModel(QuestsAndBattlePassReferences sharedReferences, GameFeature feature) : ViewModelBase
{
    public abstract string LocalizedTitle { get; }

    /// <summary>How many rewards wait behind it.</summary>
    public abstract int NotificationCount { get; }

    public bool HasNotifications => NotificationCount > 0;

    /// <summary>By this name others find where the tab stands.</summary>
    public abstract string UiTargetName { get; }

    public bool IsSelected { get; set; }

    internal bool IsActive => GameFeatureManager.Instance.IsEnabled(feature, tutorialOverrides: true) && HasCategories;

    protected QuestsAndBattlePassReferences SharedReferences { get; } = sharedReferences;

    protected abstract bool HasCategories { get; }

    public abstract void RefreshCategories();
}
