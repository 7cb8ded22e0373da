/*
 * Checks queries and moving bodies of PhysicsService in a world that is stepped by Run. The ray
 * test needs no frame at all: shapes are looked up where their transforms stand at the moment of
 * the call. The other tests build a ground whose top is at height 0, let bodies fall and compare
 * where they come to rest with ranges instead of exact places, since a simulation doesn't land on
 * a round number.
 */
namespace Korvane.Engine.Tests;

public sealed class PhysicsTests
{
    private readonly World _world = new();
    private readonly PhysicsService _physics;

    public PhysicsTests() => _physics = _world.Use<PhysicsService>();

    [Fact]
    public void A_ray_meets_shapes_where_they_are_now_and_skips_what_is_off()
    {
        var parent = _world.ActiveScene.Add("parent");
        // The turn by 90 degrees lays the box's 4 units along x, so it reaches from -2 to 2 there
        // and from -1 to 1 along z. The ray therefore meets it at z -1, and the capsule of radius
        // 0.5 around z -5 at -5.5.
        parent.Transform.LocalAngles = new Vector3(0, 90, 0);
        var box = parent.AddChild(new SceneObject("box")).Add(new BoxCollider { Size = new Vector3(2, 2, 4) });
        var capsule = _world.ActiveScene.Add("capsule");
        capsule.Layer = Layers.Number("Rotling");
        capsule.Transform.Position = new Vector3(0, 0, -5);
        capsule.Add(new CapsuleCollider { Radius = 0.5f, Height = 2 });
        var ray = new Ray(new Vector3(0, 0.5f, -10), Vector3.UnitZ);

        Assert.True(_physics.RayCast(ray, 20, out var hit));
        Assert.Same(capsule, hit.Object);
        Near(new Vector3(0, 0.5f, -5.5f), hit.Point);
        Assert.True(_physics.RayCast(ray, 20, out hit, ~Layers.Mask("Rotling")));
        // The long side of the box lies across after its parent's turn.
        Near(new Vector3(0, 0.5f, -1), hit.Point);
        Near(-Vector3.UnitZ, hit.Normal);
        // At x 2.4 a thin ray would pass the box, whose edge is at 2, but a sphere of radius 0.5
        // touches it.
        Assert.True(_physics.SphereCast(ray with { Origin = new Vector3(2.4f, 0, -10) }, 0.5f, 20, out hit));
        Assert.Same(box, hit.Collider);

        var hits = new Hit[8];
        // The hits come nearest first. The array has room for 8, and entries beyond the returned
        // count mean nothing, hence the Take(2).
        Assert.Equal(2, _physics.SphereCast(ray, 0.1f, 20, hits));
        Assert.Equal([capsule, box.Owner], hits.Take(2).Select(h => h.Object));
        // The box's face at z -1 is 0.2 from the centre, within the radius of 0.3, while the
        // capsule is far off.
        Assert.Equal(1, _physics.SphereOverlap(new Vector3(0, 0, -1.2f), 0.3f, new Collider[4]));

        // Both switches work at once, without a frame in between.
        box.Enabled = false;
        capsule.Active = false;
        Assert.False(_physics.RayCast(ray, 20, out _));
    }

    [Fact]
    public void What_is_loose_stays_where_it_is_until_it_is_pushed_and_then_where_it_lands()
    {
        _world.ActiveScene.Add("ground").Add(new BoxCollider { Size = new Vector3(20, 1, 20), Center = new Vector3(0, -0.5f, 0) });
        var box = _world.ActiveScene.Add("box");
        box.Transform.Position = new Vector3(0, 1, 0);
        box.Add(new BoxCollider { Size = new Vector3(0.4f) });
        // Kinematic holds the box in the air until the impulse frees it. When it has come to rest
        // it is Kinematic again, and its middle is about 0.2 above the ground, half of its size of
        // 0.4.
        var body = box.Add(new Body { Kinematic = true, Pushes = false, Loose = true });

        Run(1);
        Near(new Vector3(0, 1, 0), box.Transform.Position);
        body.AddImpulse(new Vector3(1, 0, 0));
        Run(5);
        Assert.True(body.Kinematic);
        Assert.InRange(box.Transform.Position.X, 0.2f, 2);
        Assert.InRange(box.Transform.Position.Y, 0.17f, 0.22f);
    }

    [Fact]
    public void Bodies_fall_onto_what_stands_still_and_joints_hold_them_together()
    {
        var ground = _world.ActiveScene.Add("ground");
        ground.Add(new BoxCollider { Size = new Vector3(20, 1, 20), Center = new Vector3(0, -0.5f, 0) });
        var hips = _world.ActiveScene.Add("hips");
        hips.Transform.Position = new Vector3(0, 3, 0);
        hips.Add(new SphereCollider { Radius = 0.2f });
        var body = hips.Add(new Body { Mass = 10, Group = 1, Kinematic = true });
        var chest = hips.AddChild(new SceneObject("chest"));
        chest.Transform.LocalPosition = new Vector3(0, 0.5f, 0);
        chest.Add(new SphereCollider { Radius = 0.2f });
        var upper = chest.Add(new Body { Mass = 5, Group = 1, Kinematic = true });
        chest.Add(new BodyJoint { Swing = 40 });

        Run(0.5f);
        Near(new Vector3(0, 3, 0), hips.Transform.Position);

        // Both bodies are let go together, as one that stayed Kinematic would hold the other up by
        // the joint.
        body.Kinematic = upper.Kinematic = false;
        Run(0.1f);
        upper.AddImpulse(new Vector3(10, 0, 0));
        Run(4);
        Assert.InRange(hips.Transform.Position.Y, 0.1f, 0.4f);
        // The joint keeps the distance that the two had when it was made, which is 0.5.
        Assert.InRange(Vector3.Distance(hips.Transform.Position, chest.Transform.Position), 0.45f, 0.55f);
        Assert.True(chest.Transform.Position.X > 0.1f);

        // While nothing falls, the ground may go elsewhere.
        body.Kinematic = upper.Kinematic = true;
        Run(0.1f);
        // The ground's top is now at 2, so hips with a radius of 0.2 should end just above 2.2
        // when lying on it. The frames run before the release let the new places reach the
        // simulation.
        ground.Transform.Position = new Vector3(0, 2, 0);
        hips.Transform.Position = new Vector3(0, 4, 0);
        Run(0.1f);
        body.Kinematic = upper.Kinematic = false;
        Run(3);
        Assert.InRange(hips.Transform.Position.Y, 2.1f, 2.4f);
    }

    [Fact]
    public void A_limb_weighs_where_its_middle_is_and_doesnt_stay_in_the_air()
    {
        _world.ActiveScene.Add("ground").Add(new BoxCollider { Size = new Vector3(20, 1, 20), Center = new Vector3(0, -0.5f, 0) });
        var hips = _world.ActiveScene.Add("hips");
        hips.Transform.Position = new Vector3(0, 0.2f, 0);
        hips.Add(new BoxCollider { Size = new Vector3(0.4f) });
        hips.Add(new Body { Mass = 10, Group = 1 });
        var leg = hips.AddChild(new SceneObject("leg"));
        // The collider's middle is 0.4 above the joint. Weight placed at the joint instead would
        // give the leg no reason to tip over, and its far end would stay up.
        leg.Add(new BoxCollider { Size = new Vector3(0.1f, 0.8f, 0.1f), Center = new Vector3(0, 0.4f, 0) });
        leg.Add(new Body { Mass = 5, Group = 1 });
        leg.Add(new BodyJoint { Swing = 100 });
        // Starts the leg off balance, so that it can't stand upright by chance.
        leg.Transform.LocalRotation = Angles.ToRotation(20, 0);

        Run(4);

        Assert.InRange(leg.Transform.ToWorld(new Vector3(0, 0.8f, 0)).Y, -0.05f, 0.15f);
    }

    /// <summary>
    /// Steps of 0.02 s, so 1 second is about 50 frames. Adding up floats may make it one more or
    /// less.
    /// </summary>
    private void Run(float seconds)
    {
        for (float t = 0; t < seconds; t += 0.02f)
            _world.Frame(0.02f);
    }

    private static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 5e-3f, $"expected {expected}, was {actual}");
}
