namespace Ashmere.Client.Services;

using Ashmere.Model.Map;
using Ashmere.UX.ViewModel;

/// <summary>Tells on cards whether they help with a quest.</summary>
public sealed partial class QuestsAndBattlePassController : ICardQuests
{
    public bool CanCardAdvanceCurrentQuest(string cardTags, MissionPoint missionPoint) =>
        Categories.SelectMany(category => category.QuestsProgress).Any(quest => !quest.IsCompleted()
            && Ged.Instance.Find<Quests>(quest.QuestId) is { } row
            && TagHelpers.FitsTag(row.CardTag, cardTags)
            && missionPoint.CountsFor(new TaskDefinition(row), Ged.Instance, Player, Pipeline.Time));
}
