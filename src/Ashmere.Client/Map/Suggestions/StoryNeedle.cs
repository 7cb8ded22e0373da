namespace Ashmere.Map;

/// <summary>
/// Points the way to where the story goes on, wherever the player looks. The words beside it find a place where they hide no
/// sign of the map.
/// </summary>
public sealed class StoryNeedle : SceneComponent
{
    private const float SecondsToReturn = 1;

    /// <summary>Between the words and a sign. Where they go they need more, or they would soon go on.</summary>
    private const float Room = 10, RoomToGo = 24;

    /// <summary>How far up the words may stand, the best place first: beside their button, and then below it.</summary>
    private static readonly float[] s_places = [0, -40, 40, 64, -80, -120, -160, -200, -240, -280];

    private MapMarkerManager? _markers;
    private float _home;

    public SceneObject Needle { get; set; } = null!;

    /// <summary>With the words beside it.</summary>
    public UiGroup Goal { get; set; } = null!;

    protected override void OnCreate() => _home = Owner.Rect().AnchoredPosition.Y;

    protected override void OnFrame()
    {
        _markers = _markers.Alive() ?? World.Find<MapMarkerManager>();
        var next = _markers?.NextOfStory.Alive();
        // Two goals at once are none. It comes back slowly, as whoever follows the hand leaves the map.
        var isFree = StoryManager.Instance?.Highlight is not { LeadsAway: true }
            // An open panel moves the button down, to where other words stand.
            && Owner.GetAbove<CarouselFeedController>() is not { IsDarkening: true } && FindPlace();
        Goal.Alpha = isFree ? MathF.Min(1, Goal.Alpha + World.Clock.UnscaledDelta / SecondsToReturn) : 0;
        Needle.Active = next != null;
        if (Needle.Active)
            Needle.Transform.LocalAngles = new Vector3(0, 0, _markers!.MapCamera.GetHeading() - _markers.Controller.GetHeadingTo(next!.GeoPosition));
    }

    /// <summary>False in the frame in which the words go elsewhere, and where there is no place for them.</summary>
    private bool FindPlace()
    {
        var rect = Owner.Rect();
        var now = rect.AnchoredPosition.Y - _home;
        foreach (var up in s_places)
        {
            if (IsSignIn(rect, up - now, up == now ? Room : RoomToGo))
                continue;
            rect.AnchoredPosition = rect.AnchoredPosition with { Y = _home + up };
            return up == now;
        }

        return false;
    }

    private bool IsSignIn(UiRect rect, float up, float room)
    {
        if (_markers == null || Owner.GetAbove<Canvas>() is not { } canvas)
            return false;
        Vector2 lower = rect.Corner + new Vector2(-room, up - room), upper = rect.Corner + rect.Size + new Vector2(room, up + room);
        return _markers.IsSignBetween(canvas.WorldToScreen(rect.ToWorld(new Vector3(lower, 0))), canvas.WorldToScreen(rect.ToWorld(new Vector3(upper, 0))));
    }
}
