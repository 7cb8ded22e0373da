using Ashmere.Client.Services;
using Ashmere.Model;
using Korvane.Sdk.UX.Mvi;

namespace Ashmere.UX.ViewModel;

/// <summary>Quests that come and go together.</summary>
public sealed class QuestCategoryViewModel(QuestsCategoryData category) : ViewModelBase
{
    public QuestsCategoryData Model { get; } = category;
    public List<QuestViewModel> Items { get; } = category.QuestsProgress.ConvertAll(quest => new QuestViewModel(quest));
    public string UIName => Model.UIName;
    public long ExpiryTime => Model.ExpiryTime;
    public string LocalizedTitle => GetText($"QuestCategory.{UIName}.Title");
    public string LocalizedDescription => AllQuestsClaimed ? GetText($"QuestCategory.{UIName}.Completion") : GetText($"QuestCategory.{UIName}.Description");
    public bool AllQuestsClaimed => QuestsAndBattlePassController.AllQuestsCompletedInCategory(Model);
    public int NotificationCount => Items.Count(quest => quest.CanClaim);
    public bool HasNotifications => NotificationCount > 0;
    public bool IsEvening => UIName == "Evening";
    public bool IsSelected { get; set; }

    private static string GetText(string id) => Localization.Instance.GetText(id);
}
