using Ashmere.Model;
using Ashmere.Model.Content;
using Ashmere.Model.Map;
using Ashmere.UX.ViewModel;

namespace Ashmere.Client.Services;

/// <summary>Tells on cards whether they help with a quest.</summary>
public sealed partial class QuestsAndBattlePassController : ICardQuests
{
    public bool CanCardAdvanceCurrentQuest(string cardTags, MissionPoint missionPoint)
    {
        Ged ged = Ged.Instance;
        IEnumerable<Quests> open = Categories.SelectMany(category => category.QuestsProgress).Where(quest => !quest.IsCompleted())
            .Select(quest => ged.Find<Quests>(quest.QuestId)).OfType<Quests>();
        string[]? enemies = null;
        return open.Any(quest => TagHelpers.FitsTag(quest.CardTag, cardTags)
            && (string.IsNullOrEmpty(quest.MissionTag) || TagHelpers.FitsTag(quest.MissionTag, missionPoint.MissionSubtype.Tags))
            && (quest.QuestHook != QuestHook.WinBattle || missionPoint.Level >= quest.Threshold)
            && (string.IsNullOrEmpty(quest.EnemyTag) || (enemies ??= [.. FindEnemies(missionPoint, ged)]).Any(tags => TagHelpers.FitsTag(quest.EnemyTag, tags))));
    }

    /// <summary>The tags of all who wait there.</summary>
    private IEnumerable<string> FindEnemies(MissionPoint point, Ged ged)
    {
        IEnumerable<string?> raiders =
            (point.GetEffectiveHumanEnemyLayout(ged, Player, Pipeline.Time)?.OpposingTeam ?? []).Select(raider => ged.Find<Item>(raider.Hero.Id)?.Tags);
        if (point.GetEffectiveUnwrappedMissionType(ged, Player, Pipeline.Time) is MissionType.HumanRaiders or MissionType.RaiderBase)
            return raiders.OfType<string>();
        MissionFlavor? flavor = point.GetEffectiveMissionFlavor(ged, Player, Pipeline.Time);
        IEnumerable<RotlingType> baited = string.IsNullOrEmpty(point.BaitItemId) ? []
            : ged.Where<Bait>(wave => wave.BaitType == flavor?.FlavorType && wave.RotlingIncrement >= 1)
                .Select(wave => Enum.Parse<RotlingType>(wave.RotlingType, ignoreCase: true));
        return MissionFlavorHelper.GetExpectedTypes(flavor).Concat(baited).Distinct()
            .Select(type => ged.Rotling?.Find(row => row.RotlingType == type)?.Tags).Concat(raiders).OfType<string>();
    }
}
