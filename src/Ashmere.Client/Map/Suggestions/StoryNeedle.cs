namespace Ashmere.Map;

/// <summary>Points the way to where the story goes on, wherever the player looks, until he stands before it.</summary>
public sealed class StoryNeedle : UiComponent
{
    private MapMarkerManager? _markers;

    public SceneObject Needle { get; set; } = null!;

    /// <summary>The words with the needle. They make way for the sign that they lead to.</summary>
    public UiGroup Words { get; set; } = null!;

    protected override void OnFrame()
    {
        _markers = _markers.Alive() ?? World.Find<MapMarkerManager>();
        var next = _markers?.NextOfStory.Alive();
        var isInWay = next?.HUD is { } sign && LiesOver(sign);
        (Words.Alpha, Words.TakesInput) = (isInWay ? 0 : 1, !isInWay);
        Needle.Active = next is not (null or { IsInRange: true, OnScreen: true });
        if (Needle.Active)
            Needle.Transform.LocalAngles = new Vector3(0, 0, _markers!.MapCamera.GetHeading() - _markers.Controller.GetHeadingTo(next!.GeoPosition));
    }

    private bool LiesOver(MapMarkerHUD sign)
    {
        var canvas = Owner.GetAbove<Canvas>()!;
        Span<Vector3> corners = stackalloc Vector3[4];
        Rect.WorldCorners(corners);
        Vector2 low = canvas.WorldToScreen(corners[0]), high = canvas.WorldToScreen(corners[2]);
        for (var share = 0f; share <= 1; share += 0.125f)
        {
            var x = float.Lerp(low.X, high.X, share);
            if (sign.IsUnder(new Vector2(x, low.Y)) || sign.IsUnder(new Vector2(x, high.Y)))
                return true;
        }

        return false;
    }
}
