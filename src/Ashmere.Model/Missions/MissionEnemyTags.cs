namespace Ashmere.Model;

using Ashmere.Model.Content;
using Ashmere.Model.Map;

public static class MissionEnemyTags
{
    /// <summary>The tags of everybody who waits there, for quests that name their enemies.</summary>
    public static List<string> GetEnemyTags(this MissionPoint point, Ged ged, PlayerModel player, long utcNow)
    {
        List<string> tags =
            [.. (point.GetEffectiveHumanEnemyLayout(ged, player, utcNow)?.OpposingTeam ?? []).Select(enemy => ged.Find<Item>(enemy.Hero.Id)?.Tags ?? "")];
        if (point.GetEffectiveUnwrappedMissionType(ged, player, utcNow) is MissionType.HumanRaiders or MissionType.RaiderBase
            || point.GetEffectiveMissionFlavor(ged, player, utcNow) is not { } flavor)
            return tags;
        HashSet<RotlingType> types = [.. MissionFlavorHelper.GetExpectedTypes(flavor)];
        if (!string.IsNullOrEmpty(point.BaitItemId))
            types.UnionWith(ged.Where<Bait>(wave => wave.BaitType == flavor.FlavorType && wave.RotlingIncrement >= 1)
                .Select(wave => Enum.Parse<RotlingType>(wave.RotlingType, ignoreCase: true)));
        tags.AddRange(types.Select(type => ged.Rotling?.Find(row => row.RotlingType == type)?.Tags ?? ""));
        return tags;
    }
}
