namespace Ashmere.States;

using Ashmere.Combat;
using ObjectPool;

// What a fight needs is there before it begins, so that the fight itself loads nothing.
public sealed partial class CombatState
{
    private static CombatAssetHolder Holder => CombatAssetHolder.Instance;

    private static bool FightsRaiders(MissionType type) => type is MissionType.HumanRaiders or MissionType.HumanBoss or MissionType.RaiderBase;

    private IEnumerator LoadAssets(MissionModel mission)
    {
        var ged = Ged.Instance;
        var type = mission.GetUnwrappedMissionType(ged);
        Dictionary<string, int> pool = [];
        var ids = GetAssetIds(mission, type, ged);
        if (type == MissionType.Bait)
            AddBaitRotlings(ids, pool, ged);

        var catalogue = SpriteDefinitions.Instance;
        foreach (var id in ids)
        {
            if (catalogue.AssetsAvailableFor(id))
                continue;
            if (catalogue.RequiresAssetBundleDownloads(id))
                yield return AssetBundleHelpers.RequestDownloadWithPopup(_pipeline, false, "Combat needs assets for " + id);
            yield return catalogue.LoadAssetBundlesFor(id);
        }

        yield return LoadIntroductions(mission, ged);
        foreach (var (id, count) in pool)
            PoolManager.Instance.EnsureCapacity(catalogue.GetObject3D(id), count, absolute: false);
    }

    /// <summary>Of those whom the player is about to meet for the first time.</summary>
    private IEnumerator LoadIntroductions(MissionModel mission, Ged ged)
    {
        if (string.IsNullOrEmpty(mission.FlavorId))
            yield break;
        foreach (var entry in ged.Get<MissionFlavor>(mission.FlavorId).RotlingType)
        {
            if (!_player.IntroducedRotlings.Contains(entry.Type) && Holder.GetRotlingIntroductionAsset(entry.Type) is { } introduction
                && !SpriteDefinitions.Instance.AssetsAvailableFor(introduction.RotlingAssetBundleId))
                yield return Holder.LoadBundleForRotlingIntro(introduction);
        }
    }

    private List<string> GetAssetIds(MissionModel mission, MissionType type, Ged ged)
    {
        List<string> ids = [_player.GetItemIdIfAvailable(mission.ForcedWeaponId, _player.CurrentWeaponId)];
        var companion = _player.GetItemIdIfAvailable(mission.ForcedCompanionId, _player.CurrentCompanionId ?? "");
        var comesInTeam = FightsRaiders(type) || type == MissionType.Pvp;
        if (companion != "")
        {
            if (comesInTeam && _player.AttackTeam.Count > 0)
                ids.AddRange(_player.GetAttackTeamInInventory(mission.ForcedCompanionsIds));
            else
                ids.Add(companion);
            if (FightsRaiders(type))
                AddNew(ids, ged.Get<HumanEnemyMissionLayout>(mission.LayoutId!).OpposingTeam.Select(enemy => enemy.Hero.Id));
        }

        if (!comesInTeam && !string.IsNullOrEmpty(mission.FlavorId))
        {
            foreach (var entry in ged.Get<MissionFlavor>(mission.FlavorId).RotlingType)
                AddNew(ids, RotlingsOf(entry.Type.ToString()));
        }

        return ids;
    }

    private static void AddBaitRotlings(List<string> ids, Dictionary<string, int> pool, Ged ged)
    {
        foreach (var bait in ged.Bait ?? [])
        {
            foreach (var id in RotlingsOf(bait.RotlingType))
                pool[id] = pool.GetValueOrDefault(id) + bait.RotlingIncrement;
        }

        AddNew(ids, pool.Keys);
    }

    private static IEnumerable<string> RotlingsOf(string type) =>
        Holder.Rotlings.Where(rotling => rotling.RotlingType.ToString() == type).SelectMany(rotling => rotling.RotlingAssetIds);

    private static void AddNew(List<string> ids, IEnumerable<string> more) => ids.AddRange(more.Distinct().Where(id => !ids.Contains(id)).ToList());

    private IEnumerator LoadEnvironments(MissionModel mission)
    {
        if (mission.IsTournamentMission)
        {
            var places = Holder.TournamentEnvironments;
            if (Holder.AssetsAvailableFor(places))
                yield break;
            if (Holder.RequiresAssetBundleDownloads(places))
                yield return AssetBundleHelpers.RequestDownloadWithPopup(
                    _pipeline, false, $"CombatAssetHolder needs assets for Tournament [{mission.Id}] {mission.MissionSubtypeId}");
            yield return Holder.LoadAssetBundlesFor(places);
            yield break;
        }

        var type = mission.GetUnwrappedMissionType(Ged.Instance);
        if (Holder.AssetsAvailableFor(type))
            yield break;
        if (Holder.RequiresAssetBundleDownloads(type, mission.IsTournamentMission))
            yield return AssetBundleHelpers.RequestDownloadWithPopup(_pipeline, false, $"CombatAssetHolder needs assets for {type}");
        yield return Holder.LoadAssetBundlesFor(type);
    }
}
