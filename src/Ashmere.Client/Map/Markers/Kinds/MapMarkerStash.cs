namespace Ashmere.Map;

using ObjectPool;

/// <summary>A chest by the wayside. Within reach it floats and turns; a looted one stays open until it is filled again.</summary>
public sealed class MapMarkerStash : MapMissionMarker
{
    private const float FloatHeight = 5, DegreesASecond = 60, EaseRate = 3, DustSeconds = 2;

    private SceneObject? _chest;
    private float _glow;

    // Parts of the template.
    public SceneObject BronzeStashTemplate { get; set; } = null!;
    public SceneObject SilverStashTemplate { get; set; } = null!;
    public SceneObject GoldenStashTemplate { get; set; } = null!;
    public SceneObject StashLooted { get; set; } = null!;
    public SceneObject DustPuffTemplate { get; set; } = null!;

    public override int? PlayerPower => null;

    /// <summary>There is always one nearer by.</summary>
    protected override float LeastPillarWidth => 0;

    protected override bool ShowsVisualization => !IsInCooldown || LeavesTrace;

    public override void UpdateView(GeoCoordinates playerLocation)
    {
        base.UpdateView(playerLocation);
        if (_chest == null || !Visualization.Active)
            return;
        _glow = float.Lerp(_glow, IsInRange && !IsInCooldown ? 1 : 0, MathF.Min(World.Clock.Delta * EaseRate, 1));
        _chest.Transform.LocalPosition = new Vector3(0, FloatHeight * _glow, 0);
        if (_glow > 0.01f)
            _chest.Transform.LocalRotation *= Angles.ToRotation(0, DegreesASecond * _glow * World.Clock.Delta);
    }

    protected override void OnEnterCooldown()
    {
        if (!OnScreen || !GameFeatureManager.Instance.IsEnabled(GameFeature.StashDustPuffs, true))
            return;
        // Among the markers, with which it goes when the player leaves the map at once.
        var dust = PoolManager.PooledInstantiate(DustPuffTemplate, Transform.Position, Quaternion.Identity, Transform.Parent, worldSpace: true, Activation.TemplateState);
        PoolManager.RecycleInstance(dust, DustSeconds);
    }

    protected override void CreateVisuals(MissionSubtype subtype) => _chest = Place(IsInCooldown ? StashLooted : Kind(subtype), yaw: 160);

    private SceneObject Kind(MissionSubtype subtype) =>
        subtype.Id.EndsWith("SilverStash", StringComparison.Ordinal) ? SilverStashTemplate
        : subtype.Id.EndsWith("GoldenStash", StringComparison.Ordinal) ? GoldenStashTemplate
        : BronzeStashTemplate;
}
