/*
 * Turns a pixel into the object a pointer touches there, by walking canvases and cameras from the
 * front to the back and stopping at the first hit. The public Pick may run that walk twice, the
 * second time without filters, and chooses between the results. Within a canvas, Visit searches
 * the tree of nodes and Holds tests a single rectangle; PickCollider casts rays through cameras.
 * IsCovered uses the same tests to ask whether one part of a canvas can be reached. Nothing is
 * kept between calls.
 */
namespace Korvane.Engine;

using System.Numerics;

/// <summary>What a pixel shows foremost, and the point of the world that it belongs to.</summary>
internal readonly record struct PointerPick(SceneObject? Object, Vector3 Point, Camera? Camera);

/// <summary>Finds what lies under a finger, in the reverse order of drawing: canvases before the colliders of their camera.</summary>
internal static class PointerPicker
{
    /// <param name="skipsComments">Whether to look through what is about something below.</param>
    public static PointerPick Pick(World world, Vector2 pixel, bool skipsComments = false)
    {
        var pick = Pick(world, pixel, skipsComments, skipsFilters: false);
        // The second walk leaves out all filters with everything below them, not just this one. If
        // it finds nothing, the filter keeps the finger without being asked.
        return pick.Object?.Get<IPointerFilter>() is { } filter
            && Pick(world, pixel, skipsComments, skipsFilters: true) is { Object: { } below } through && filter.LetsThrough(below) ? through : pick;
    }

    private static PointerPick Pick(World world, Vector2 pixel, bool skipsComments, bool skipsFilters)
    {
        var canvases = world.Use<CanvasService>().Canvases;
        var cameras = world.Use<DrawingService>().Cameras;
        // The depth of the camera asked last. It only sinks, so no camera is asked twice between
        // canvases.
        var below = float.PositiveInfinity;
        for (var i = canvases.Count - 1; i >= 0; i--)
        {
            var canvas = canvases[i];
            // With cameras at depths 0, 1 and 2 and a canvas at 1, camera 2 comes first, then the
            // canvas, and 1 and 0 only after it.
            if (PickCollider(world, cameras, pixel, canvas.CameraDepth, ref below) is { Object: not null } solid)
                return solid;
            if (canvas.TakesInput && !(skipsComments && canvas.IsComment) && canvas.ActingCamera?.Target == null
                && Visit(canvas.Transform, canvas, pixel, true, skipsFilters) is { } hit)
            {
                var place = UiHit.Local(hit, pixel, canvas.WorldToPixels) ?? Vector2.Zero;
                return new PointerPick(hit.Owner, hit.ToWorld(new Vector3(place, 0)), canvas.ActingCamera);
            }
        }

        return PickCollider(world, cameras, pixel, float.NegativeInfinity, ref below);
    }

    public static bool IsCovered(World world, UiRect part, Canvas canvas)
    {
        // Only the middle counts: a part whose edges alone are covered is still free.
        var pixel = canvas.WorldToScreen(part.ToWorld(new Vector3(part.Corner + part.Size / 2, 0)));
        var canvases = world.Use<CanvasService>().Canvases;
        for (var i = canvases.Count - 1; i >= 0 && canvases[i] != canvas; i--)
        {
            var above = canvases[i];
            if (above is { TakesInput: true, IsComment: false } && above.ActingCamera?.Target == null && Visit(above.Transform, above, pixel, true, skipsFilters: false) != null)
                return true;
        }

        for (var at = part.Parent; at != null && at != canvas.Transform; at = at.Parent)
        {
            if ((at is UiRect frame && at.Owner.Get<UiMask>() is { Enabled: true } && !Holds(frame, pixel, canvas)) || at.Owner.Get<UiGroup>() is { Alpha: 0 })
                return true;
        }

        return false;
    }

    /// <summary>Asks the cameras above this depth that weren't asked yet, the highest first.</summary>
    private static PointerPick PickCollider(World world, IReadOnlyList<Camera> cameras, Vector2 pixel, float above, ref float below)
    {
        while (true)
        {
            Camera? next = null;
            for (var i = 0; i < cameras.Count; i++)
            {
                var camera = cameras[i];
                // Both bounds are strict, so a canvas comes before the colliders of its own
                // camera.
                if (camera.Depth > above && camera.Depth < below && camera.Depth > (next?.Depth ?? float.NegativeInfinity)
                    && camera is { TouchMask: not 0, Target: null })
                    next = camera;
            }

            if (next == null)
                return default;
            below = next.Depth;
            if (world.Use<PhysicsService>().RayCast(next.RayThrough(pixel), next.Far, out var hit, next.TouchMask & next.CullingMask))
                return new PointerPick(hit.Object, hit.Point, next);
        }
    }

    private static UiRect? Visit(Transform node, Canvas canvas, Vector2 pixel, bool open, bool skipsFilters)
    {
        var owner = node.Owner;
        if (!owner.Active || (skipsFilters && owner.Get<IPointerFilter>() != null))
            return null;
        var rect = node as UiRect;
        bool masked = false, touchable = false;
        var components = owner.Components;
        for (var i = 0; rect != null && i < components.Count; i++)
        {
            var component = components[i];
            if (component is Canvas && component != canvas)
                return null;
            if (!component.Enabled)
                continue;
            // A group at alpha 0 or without input closes its whole branch; a group further down
            // opens it again only with IgnoreParents.
            if (component is UiGroup group)
                open = group is { TakesInput: true, Alpha: > 0 } && (open || group.IgnoreParents);
            masked |= component is UiMask;
            touchable |= component is UiGraphic { TakesInput: true };
        }

        var inside = (masked || (touchable && open)) && Holds(rect!, pixel, canvas);
        // Outside a mask the children are out of reach too. Without a mask they are still visited,
        // since they may reach beyond their parent.
        if (masked && !inside)
            return null;
        // Later children lie on top, and all of them over their parent, which is therefore the
        // last choice.
        for (var i = node.ChildCount - 1; i >= 0; i--)
        {
            if (Visit(node.Children[i], canvas, pixel, open, skipsFilters) is { } hit)
                return hit;
        }

        return touchable && open && inside ? rect : null;
    }

    private static bool Holds(UiRect rect, Vector2 pixel, Canvas canvas)
    {
        if (UiHit.Local(rect, pixel, canvas.WorldToPixels) is not { } place)
            return false;
        var at = place - rect.Corner;
        // The far edges don't belong to it: at width 100, 0 is inside and 100 isn't, so neighbours
        // never share a pixel.
        return at.X >= 0 && at.Y >= 0 && at.X < rect.Width && at.Y < rect.Height;
    }
}
