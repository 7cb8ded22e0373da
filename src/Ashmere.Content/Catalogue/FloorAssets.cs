/*
 * Builds the scene objects that mark the floor around a player: a placement ring, the edge of the
 * play area, particles and a sign. Each public method makes a new object and adds the component
 * that holds references to the parts it needs. The rings come from Ring, which makes the mesh, and
 * Mark, which wraps it with its drawing order.
 */
namespace Ashmere.Content;

using Ashmere.Combat;

/// <summary>What shows the player where he is while he sees his own floor.</summary>
public static class FloorAssets
{
    private const float PlayArea = 2.2f;

    /// <summary>A ring on the floor, and what fills it where nothing more fits.</summary>
    public static SceneObject PlacementMarker()
    {
        var marker = new SceneObject("PlacementMarker");
        // The edge reaches 0.015 beyond the ring on both sides and shows there as a rim; the
        // ring's higher order keeps it on top.
        marker.AddChild(Mark("Edge", Ring(0.34f, 0.43f, Inks.Ink), 20));
        marker.AddChild(Mark("Ring", Ring(0.355f, 0.415f, Inks.Lantern), 21));
        marker.AddChild(Mark("Feet", Ring(0, 0.05f, Inks.Lantern), 21));
        // Ends at 0.355, where the ring begins, and stays hidden until something activates it
        // through the outline's reference.
        var fill = marker.AddChild(Mark("Fill", Ring(0, 0.355f, Colors.Rot), 22));
        fill.Active = false;
        marker.Add(new ARPlacementOutline { Fill = fill });
        return marker;
    }

    public static SceneObject MovementBounds()
    {
        var bounds = new SceneObject("MovementBounds");
        // Both rings end at PlayArea and differ in how far they reach inwards. They share one
        // order, so only one view starts enabled.
        SceneObject inside = bounds.AddChild(Mark("Inside", Ring(PlayArea - 0.04f, PlayArea, Colors.Mere), 18)),
            outside = bounds.AddChild(Mark("Outside", Ring(PlayArea - 0.08f, PlayArea, Colors.Rot), 18));
        outside.Get<MeshView>()!.Enabled = false;
        bounds.Add(new ARMovementBounds { InsideBoundsRenderer = inside.Get<MeshView>(), OutsideBoundsRenderer = outside.Get<MeshView>() });
        return bounds;
    }

    public static SceneObject PointCloud()
    {
        var cloud = new SceneObject("PointCloud");
        var particles = cloud.Add(new ParticleEffect { PlaysOnEnable = false });
        cloud.Add(new ARIntroParticles { Particles = particles });
        return cloud;
    }

    /// <summary>Words that lie before the player's feet.</summary>
    public static SceneObject LookUpSign()
    {
        var words = new SceneObject("Words");
        words.Transform.LocalPosition = new Vector3(0, 0.02f, 1.5f);
        words.Transform.LocalRotation = Angles.ToRotation(90, 0);
        var look = words.Add(new PictureView { Size = new Vector2(1, 0.3f), Color = Colors.Bone, CastsShadow = false, Fog = false });
        var sign = new SceneObject("LookUpSign");
        sign.AddChild(words);
        sign.Add(new ARLookUpSign { Look = look, TextId = "Combat.Ar.LookUp" });
        return sign;
    }

    private static SceneObject Mark(string name, MeshBuilder mesh, int order)
    {
        var mark = new SceneObject(name);
        mark.Add(new MeshView { Mesh = mesh.ToMesh(name), CastsShadow = false, GroundOrder = order });
        return mark;
    }

    private static MeshBuilder Ring(float inner, float outer, Color ink)
    {
        // A wide ring needs more pieces to look round: at 2.2, 72 pieces are about 0.19 long each,
        // while 28 would be about 0.49.
        var pieces = outer > 1 ? 72 : 28;
        var mesh = new MeshBuilder { Grain = 0, Glow = 0.6f };
        for (var i = 0; i < pieces; i++)
        {
            (var sin, var cos) = MathF.SinCos(i * MathF.Tau / pieces);
            (var nextSin, var nextCos) = MathF.SinCos((i + 1) * MathF.Tau / pieces);
            Vector2 from = new(cos, sin), to = new(nextCos, nextSin);
            // The corners go around the piece, since any other order would cross its sides. With
            // an inner radius of 0 the first two coincide and the piece becomes a triangle, which
            // makes a full disc.
            mesh.Ground(ink, 0, from * inner, to * inner, to * outer, from * outer);
        }

        return mesh;
    }
}
