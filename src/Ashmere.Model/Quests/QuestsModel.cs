namespace Ashmere.Model;

/// <summary>The player's timed quests by category.</summary>
public sealed class QuestsModel
{
    public OrderedDictionary<string, QuestsCategoryData> QuestsCategoryToQuestsProgressMap = [];

    /// <summary>Those of other days.</summary>
    public Aside<QuestsCategoryData> Others = new();
}
