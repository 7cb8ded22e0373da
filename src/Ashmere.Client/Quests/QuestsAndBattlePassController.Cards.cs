namespace Ashmere.Client.Services;

using Ashmere.Model.Map;
using Ashmere.UX.ViewModel;

/// <summary>Tells on cards whether they help with a quest.</summary>
public sealed partial class QuestsAndBattlePassController : ICardQuests
{
    public bool CanCardAdvanceCurrentQuest(string cardTags, MissionPoint missionPoint)
    {
        var ged = Ged.Instance;
        var open = Categories.SelectMany(category => category.QuestsProgress).Where(quest => !quest.IsCompleted())
            .Select(quest => ged.Find<Quests>(quest.QuestId)).OfType<Quests>();
        List<string>? enemies = null;
        return open.Any(quest => TagHelpers.FitsTag(quest.CardTag, cardTags)
            && (string.IsNullOrEmpty(quest.MissionTag) || TagHelpers.FitsTag(quest.MissionTag, missionPoint.MissionSubtype.Tags))
            && (quest.QuestHook != QuestHook.WinBattle || missionPoint.Level >= quest.Threshold)
            && (string.IsNullOrEmpty(quest.EnemyTag)
                || (enemies ??= missionPoint.GetEnemyTags(ged, Player, Pipeline.Time)).Exists(tags => TagHelpers.FitsTag(quest.EnemyTag, tags))));
    }
}
