namespace Ashmere.Map;

/// <summary>Points the way to where the story goes on, wherever the player looks, until he stands before it.</summary>
public sealed class StoryNeedle : SceneComponent
{
    private const float SecondsToReturn = 1;

    private MapMarkerManager? _markers;

    public SceneObject Needle { get; set; } = null!;

    /// <summary>With the words beside it.</summary>
    public UiGroup Goal { get; set; } = null!;

    protected override void OnFrame()
    {
        _markers = _markers.Alive() ?? World.Find<MapMarkerManager>();
        var next = _markers?.NextOfStory.Alive();
        // Two goals at once are none. It comes back slowly, as whoever follows the hand leaves the map.
        Goal.Alpha = StoryManager.Instance?.Highlight is { LeadsAway: true } ? 0 : MathF.Min(1, Goal.Alpha + World.Clock.UnscaledDelta / SecondsToReturn);
        Needle.Active = next is not (null or { IsInRange: true, OnScreen: true });
        if (Needle.Active)
            Needle.Transform.LocalAngles = new Vector3(0, 0, _markers!.MapCamera.GetHeading() - _markers.Controller.GetHeadingTo(next!.GeoPosition));
    }
}
