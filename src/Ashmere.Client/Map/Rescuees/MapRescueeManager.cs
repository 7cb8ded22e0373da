namespace Ashmere.Map;

using ObjectPool;

/// <summary>Keeps one figure on the map for each survivor who follows the player, and remembers who they are.</summary>
public sealed class MapRescueeManager : SceneComponent
{
    private const string IdList = "RescueeIDList", Anybody = "Rescuee_A";

    private int _rescueeCount;

    // Parts of the scene.
    public RescueeAsset[] Rescuees { get; set; } = [];
    public SceneObject MapRescueeContainer { get; set; } = null!;

    /// <summary>They gather around it. It goes along with the avatar.</summary>
    public Transform? RescueeTarget { get; set; }

    private List<MapRescueeBehaviour> Figures => MapRescueeContainer.GetAllBelow<MapRescueeBehaviour>(includeInactive: true);

    public void SetRescueeCount(int count)
    {
        _rescueeCount = count;
        var figures = Figures;
        for (var i = count; i < figures.Count; i++)
            Release(figures[i]);
        if (count == 0 || RescueeTarget == null)
            return;
        var ids = LoadRescuees();
        var place = RescueeTarget.Position;
        for (var i = figures.Count; i < count; i++, place = StepAside(place))
            SpawnRescuee(place, i, i < ids.Length ? ids[i] : Anybody);
    }

    /// <summary>They come from the place where they were found.</summary>
    public void GainRescuees(string[] rescuees, Vector3 mapPosition)
    {
        foreach (var id in rescuees)
        {
            SpawnRescuee(mapPosition, _rescueeCount++, id);
            mapPosition = StepAside(mapPosition);
        }

        StartRoutine(SaveRescuees());
    }

    /// <summary>The first ones go where they will stay, and the others close up.</summary>
    public void UseRescuees(int count, Vector3 mapPosition)
    {
        var figures = Figures;
        for (var i = 0; i < figures.Count; i++)
        {
            if (i < count)
                figures[i].GoToAndRemove(mapPosition, FinishedCallback);
            else
                RefreshFollowParameters(figures[i], i - count);
        }
    }

    public void RefreshRescuees()
    {
        var figures = Figures;
        for (var i = 0; i < figures.Count; i++)
            RefreshFollowParameters(figures[i], i);
    }

    public string[] LoadRescuees() => World.Use<Preferences>().GetText(IdList).Split(',', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>A new version of the game may have let somebody go whom the player still has.</summary>
    public RescueeAsset GetRescuee(string id) =>
        Array.Find(Rescuees, rescuee => rescuee.id == id) ?? Array.Find(Rescuees, rescuee => rescuee.id == Anybody)
        ?? throw new InvalidOperationException($"No Rescuee found for {id}");

    protected override void OnDestroy() => SetRescueeCount(0);

    private static void FinishedCallback(MapRescueeBehaviour rescuee) => Release(rescuee);

    private static void Release(MapRescueeBehaviour rescuee)
    {
        rescuee.PositionTarget?.Alive()?.Destroy();
        rescuee.PositionTarget = null;
        PoolManager.RecycleInstance(rescuee.Owner);
    }

    private static Vector3 StepAside(Vector3 place)
    {
        (var sin, var cos) = MathF.SinCos(Chance.Range(0, MathF.Tau));
        return place + new Vector3(sin, 0, cos) * Chance.Range(10f, 30f);
    }

    private void SpawnRescuee(Vector3 position, int index, string id)
    {
        var figure = PoolManager.PooledInstantiate(
            GetRescuee(id).Template, MapRescueeContainer.Transform.ToLocal(position), Quaternion.Identity, MapRescueeContainer.Transform, false, Activation.TemplateState);
        RefreshFollowParameters(figure.Get<MapRescueeBehaviour>()!, index);
    }

    private void RefreshFollowParameters(MapRescueeBehaviour rescuee, int index)
    {
        rescuee.FavouriteDistance = index * 10 + 10;
        rescuee.PositionTarget?.Alive()?.Destroy();
        rescuee.PositionTarget = null;
        if (RescueeTarget is not { Owner.Destroyed: false } target)
            return;
        rescuee.PositionTarget = World.Copy(MapAssetHolder.Instance.RescueeTarget, target);
        rescuee.PositionTarget.Transform.Position = target.Position + new Vector3(Chance.Range(-10f * index, 10f * index), 0, Chance.Range(-10f * index, 5f * index));
    }

    private IEnumerator SaveRescuees()
    {
        yield return Wait.EndOfFrame;
        World.Use<Preferences>().Set(IdList, string.Join(',', Figures.Select(figure => figure.Id)));
    }
}
