namespace Ashmere.Model;

using Ashmere.Model.Content;

public sealed class QuestsCategoryData
{
    public List<QuestsProgressModel> QuestsProgress = [];

    /// <summary>-1 for never.</summary>
    public long ExpiryTime = -1;

    public string UIName = "";

    /// <summary>The quest that counts the others of the category.</summary>
    public QuestsProgressModel? FindCompleteAllQuest(Ged ged) => QuestsProgress.FindLast(
        quest => ged.Find<Content.Quests>(quest.QuestId)?.QuestHook == QuestHook.CompleteAllCategoryQuests);
}
