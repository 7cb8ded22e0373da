namespace Ashmere.UX.ViewModel;

/// <summary>Quests, or a pass: what comes and goes together.</summary>
public abstract class QuestsAndBattlePassTabCategoryViewModel(string titleKey, string uiName, long expiryTime) : ViewModelBase
{
    public string UIName { get; } = uiName;
    public long ExpiryTime { get; } = expiryTime;
    public string LocalizedTitle => Localize("Title");
    public virtual string LocalizedDescription => Localize("Description");
    public abstract int NotificationCount { get; }
    public bool HasNotifications => NotificationCount > 0;
    public bool IsSelected { get; set; }

    protected string Localize(string ending) => Localization.Instance.GetText($"{titleKey}.{UIName}.{ending}");
}
