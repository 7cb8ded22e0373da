/*
 * Tells whether an element is on the screen by projecting the four corners of its rectangle
 * through a camera. The overload for a SceneObject finds the rectangle and hands it to those for a
 * UiRect, which reduce the four answers to one. Only positions count; whether canvases are at work
 * and draw is asked separately, with HasCanvasesVisible.
 */
namespace Ashmere.Test.Extensions;

/// <summary>Whether a player can see an element of a screen.</summary>
public static class RendererExtensions
{
    /// <param name="fully">All its corners count; otherwise one of its upper and one of its lower edge.</param>
    public static bool IsVisibleFrom(this SceneObject element, Camera? camera, bool fully)
    {
        // Checked before the camera, so an element without a rectangle gives this error even when
        // the camera is null as well.
        var rect = FindRect(element.Transform) ?? throw new InvalidOperationException($"Cannot tell whether '{element.Name}' is visible: it has no rectangle.");
        if (camera == null)
            throw new InvalidOperationException("Cannot check visbility, the camera was null!");
        return fully ? rect.IsFullyVisibleFrom(camera) : rect.IsVisibleFrom(camera);
    }

    public static bool IsVisibleFrom(this UiRect rect, Camera camera) => CornersVisibleFrom(rect, camera).Partially;

    public static bool IsFullyVisibleFrom(this UiRect rect, Camera camera) => CornersVisibleFrom(rect, camera).Fully;

    public static bool HasCanvasesVisible(this SceneObject element) => element.GetAllBelow<Canvas>().Exists(canvas => canvas.AtWork && canvas.Draws);

    /// <summary>
    /// Takes the element's own rectangle if it has one, or else the first found below, one child's
    /// whole branch before the next.
    /// </summary>
    private static UiRect? FindRect(Transform transform) => transform as UiRect ?? transform.Children.Select(FindRect).FirstOrDefault(rect => rect != null);

    private static ObjectCornersVisible CornersVisibleFrom(UiRect rect, Camera camera)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.WorldCorners(corners);
        // The order has to agree with the record's parameters: bottom left, top left, top right,
        // bottom right.
        return new(CornerVisible(corners[0], camera), CornerVisible(corners[1], camera), CornerVisible(corners[2], camera), CornerVisible(corners[3], camera));
    }

    private static bool CornerVisible(Vector3 corner, Camera camera)
    {
        var size = World.Current.Use<Screen>().Size;
        var seen = camera.WorldToScreen(corner);
        // The lower bounds belong to the screen and the upper ones don't: with a width of 1920, x
        // = 0 is visible and x = 1920 isn't.
        return seen.X >= 0 && seen.Y >= 0 && seen.X < size.X && seen.Y < size.Y;
    }
}
