namespace Ashmere.Map;

using Ashmere.Model.Combat;

/// <summary>A few rotlings in the street, and what they keep: the sign's disc tells it, too.</summary>
public sealed class MapMarkerEncounter : MapMissionMarker
{
    private const int MostFigures = 3;

    public override bool CanBlockBuildablePlacement() => !IsInCooldown;

    /// <summary>There is always one nearer by.</summary>
    protected override float LeastPillarWidth => 0;

    protected override void CreateVisuals(MissionSubtype subtype)
    {
        var types = GetRotlings();
        if (types.Length == 0)
            return;
        var assets = MapAssetHolder.Instance;
        if (MissionSubtype.IsRescue(subtype.Id))
            Place(assets.EncounterWithRescuees).Get<MapRescueeView>()?.ShowSomebody(GetRescuee());
        else if (subtype.Id.Contains("Safehouse"))
            Place(assets.Reward_EncounterSafehouse);
        else
        {
            for (var i = 0; i < Math.Min(types.Length, MostFigures); i++)
                PlaceFigure(assets.GetMapRotlingVisual(types[i].Type), Spot(i, Math.Min(types.Length, MostFigures)), 172 + i * 14);
            return;
        }

        // Whoever is rarest keeps it, and reaches for who waits on the roof.
        var keeper = PlaceFigure(assets.GetMapRotlingVisual(types[^1].Type), new Vector3(9, 0, -3), 190);
        if (MissionSubtype.IsRescue(subtype.Id))
            keeper.Get<MapRotlingView>()?.SetAsRescueMarker();
    }

    /// <summary>The one whom the player will meet in the fight.</summary>
    private int GetRescuee()
    {
        var (ged, time) = (Ged.Instance, Pipeline.Time);
        var level = CurrentLevel + MissionPoint.GetEffectiveMissionSubtype(ged, Player, time).PowerLevelDelta;
        var flavor = MissionPoint.GetEffectiveMissionFlavor(ged, Player, time)!;
        var rescuee = CreateCombatActorsHelpers.ForeseeRescuee(MissionPoint.Id, MissionModel?.LayoutId ?? MissionPoint.OverrideLayoutId, flavor, level, ged);
        return ged.Rescuee!.IndexOf(rescuee);
    }

    private static Vector3 Spot(int index, int count) =>
        count == 1 ? Vector3.Zero : new Vector3((index - (count - 1) / 2f) * 9, 0, index % 2 * 6);
}
