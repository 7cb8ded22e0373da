namespace Ashmere.Content;

/// <summary>Rounds a bar at the foot of a window that is wider than it, where its ends are seen.</summary>
public sealed class FreeFoot : SceneComponent
{
    private const float Radius = 56;

    private bool? _wide;

    /// <summary>Lies on the bar while it shows, and has the round corners then.</summary>
    public SceneObject? Strip { get; set; }

    protected override void OnEnable() => Round();

    protected override void OnFrame() => Round();

    private void Round()
    {
        var canvas = Owner.GetAbove<Canvas>();
        // Pages lie between them.
        var covered = Strip is { ActiveInHierarchy: true } && Strip.GetAbove<Canvas>()!.PlaneDistance < canvas!.PlaneDistance;
        var wide = canvas is { Beside: > 0 } && !covered;
        if (_wide == wide)
            return;
        _wide = wide;
        Owner.Get<UiShape>()!.Corners = new Corners(wide ? Radius : 0, 0);
    }
}
