using System.Numerics;
using Ashmere.Client.Services;
using Ashmere.Model;
using Ashmere.Model.Content;
using Korvane.Engine;
using ObjectPool;

namespace Ashmere.Map;

/// <summary>A chest by the wayside. Within reach it floats and turns; a looted one stays open until it is filled again.</summary>
public sealed class MapMarkerStash : MapMissionMarker
{
    private const float c_floatHeight = 5, c_degreesASecond = 60, c_easeRate = 3, c_dustSeconds = 2;

    private SceneObject? _chest;
    private float _glow;

    // Parts of the template.
    public SceneObject BronzeStashTemplate { get; set; } = null!;
    public SceneObject SilverStashTemplate { get; set; } = null!;
    public SceneObject GoldenStashTemplate { get; set; } = null!;
    public SceneObject StashLooted { get; set; } = null!;
    public SceneObject DustPuffTemplate { get; set; } = null!;

    public override int? PlayerPower => null;

    protected override bool ShowsVisualization => !IsInCooldown || LeavesTrace;

    public override void UpdateView(GeoCoordinates playerLocation)
    {
        base.UpdateView(playerLocation);
        if (_chest == null || !Visualization.Active)
            return;
        _glow = float.Lerp(_glow, IsInRange && !IsInCooldown ? 1 : 0, MathF.Min(World.Clock.Delta * c_easeRate, 1));
        _chest.Transform.LocalPosition = new Vector3(0, c_floatHeight * _glow, 0);
        if (_glow > 0.01f)
            _chest.Transform.LocalRotation *= Angles.ToRotation(0, c_degreesASecond * _glow * World.Clock.Delta);
    }

    protected override void OnEnterCooldown()
    {
        if (OnScreen && GameFeatureManager.Instance.IsEnabled(GameFeature.StashDustPuffs, true))
            PoolManager.RecycleInstance(PoolManager.PooledInstantiate(DustPuffTemplate, Transform.Position, Quaternion.Identity, Activation.TemplateState), c_dustSeconds);
    }

    protected override void CreateVisuals(MissionSubtype subtype) => _chest = Place(IsInCooldown ? StashLooted : Kind(subtype), yaw: 160);

    private SceneObject Kind(MissionSubtype subtype) =>
        subtype.Id.EndsWith("SilverStash", StringComparison.Ordinal) ? SilverStashTemplate
        : subtype.Id.EndsWith("GoldenStash", StringComparison.Ordinal) ? GoldenStashTemplate
        : BronzeStashTemplate;
}
