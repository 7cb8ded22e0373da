namespace Ashmere.UX;

/// <summary>A part of a screen that others can follow.</summary>
public class TrackableUIElement : UiComponent, ITrackable
{
    private Canvas? _canvas;

    public Vector2 Size => Destroyed ? default : Rect.Size;

    /// <summary>A curtain that opens lets fingers through long before it lets anything be seen.</summary>
    public virtual bool IsInSight => AtWork && (_canvas ??= Owner.GetAbove<Canvas>()) is { AtWork: true, Draws: true } canvas && !World.Use<InputService>().IsCovered(Rect, canvas)
        && PopupManager.Instance?.GetFromCache<TransitionHUD>() is not { Visible: true };

    /// <summary>What of it a finger there means, also through a lesson's words. Null when that is something else.</summary>
    public SceneObject? FindHit(Vector2 pixel) => World.Use<InputService>().UnderComments(pixel) is { } hit && hit.Transform.IsBelow(Transform) ? hit : null;

    public Vector2 GetViewportPos()
    {
        if (Destroyed)
            return Vector2.UnitX;
        return (_canvas ??= Owner.GetAbove<Canvas>()) is { } canvas ? canvas.WorldToScreen(Middle()) / canvas.PixelSize : new Vector2(0.5f);
    }

    public void SetCanvasPos(UiRect rt, Canvas canvas) => rt.PlaceOn(canvas, GetViewportPos());

    public virtual void ScaleTracker(UiRect rt) => rt.Size = Rect.Size;

    private Vector3 Middle()
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        Rect.WorldCorners(corners);
        return (corners[0] + corners[2]) / 2;
    }
}

public static class TrackerPlaces
{
    /// <summary>Puts the pivot of a part that hangs on the middle of its canvas there.</summary>
    public static void PlaceOn(this UiRect rt, Canvas canvas, Vector2 viewportPos) => rt.AnchoredPosition = canvas.ScreenToCanvas(viewportPos * canvas.PixelSize);
}
