namespace Ashmere.Content.Figures;

using static Korvane.Engine.Color;

/// <summary>Tolvar's bike, made for the "Bike" movement of those who ride it. Its wheels follow the value "MoveSpeed".</summary>
public static class Bike
{
    private const float Wheel = 0.34f;

    private static readonly Vector3 s_front = new(0, Wheel, 0.56f), s_back = new(0, Wheel, -0.5f), s_crank = new(0, 0.4f, 0.1f);
    private static readonly Rig s_rig = new("FrontWheel", "BackWheel", "Crank");

    private static readonly AnimatorController s_motion = new()
    {
        Rig = s_rig,
        Parameters = [new("MoveSpeed")],
        Layers =
        [
            new AnimatorLayer("Base", new AnimatorState("Ride", new Clip("Ride", 1, static (pose, time, _) =>
            {
                // Three rounds of the wheels for one of the crank, whose pace the rider's feet keep.
                pose[1].Rotation = pose[2].Rotation = Angles.ToRotation(time * 1080, 0);
                pose[3].Rotation = Angles.ToRotation(time * 360, 0);
            }, loops: true) { Pace = Motion.HeroMotion.BikePace })),
        ],
    };

    public static SceneObject Template { get; } = Create(Inks.Ember);

    private static SceneObject Create(Color paint)
    {
        var bike = new SceneObject("TolvarsBike");
        bike.Add(new MeshView { Mesh = Frame(paint).ToMesh("BikeFrame") });
        var wheel = Spokes().ToMesh("BikeWheel");
        AddPart("FrontWheel", s_front, wheel);
        AddPart("BackWheel", s_back, wheel);
        AddPart("Crank", s_crank, Pedals().ToMesh("BikeCrank"));
        bike.Add(new Animator { Controller = s_motion });
        return bike;

        void AddPart(string name, Vector3 place, Mesh mesh) =>
            bike.AddChild(new SceneObject(name) { Transform = { LocalPosition = place } }).Add(new MeshView { Mesh = mesh });
    }

    private static MeshBuilder Frame(Color paint)
    {
        var mesh = new MeshBuilder();
        Vector3 saddle = new(0, 0.84f, -0.16f), head = new(0, 0.88f, 0.4f);
        foreach ((var from, var to) in (ReadOnlySpan<(Vector3, Vector3)>)
        [
            (s_crank, saddle), (s_crank, head), (saddle with { Y = 0.76f }, head), (s_crank, s_back), (saddle with { Y = 0.76f }, s_back),
            (head, s_front)
        ])
            mesh.Limb(from, to, 0.022f, 0.02f, paint, 5);
        mesh.Limb(head, head + new Vector3(0, 0.16f, 0.02f), 0.018f, 0.016f, Inks.Steel, 5);
        mesh.Tube(5, Inks.Gun, new(new(-0.28f, 1.04f, 0.42f), 0.018f), new(new(0, 1.04f, 0.44f), 0.016f), new(new(0.28f, 1.04f, 0.42f), 0.018f));
        mesh.Box(saddle + new Vector3(0, 0.02f, 0), new(0.16f, 0.05f, 0.26f), Inks.Ink);
        mesh.Box(new(0, 0.8f, -0.46f), new(0.3f, 0.22f, 0.3f), Hex("#8A6642"));
        mesh.Glow = 1;
        return mesh.Limb(new(0, 0.94f, 0.46f), new(0, 0.94f, 0.5f), 0.04f, 0.045f, Inks.Lantern, 7);
    }

    private static MeshBuilder Spokes()
    {
        var mesh = new MeshBuilder();
        const int Sides = 12;
        for (var i = 0; i < Sides; i++)
        {
            var rim = Rim(i);
            mesh.Limb(rim, Rim(i + 1), 0.026f, 0.026f, Hex("#1E2422"), 4);
            if (i % 3 == 0)
                mesh.Limb(Vector3.Zero, rim, 0.008f, 0.008f, Inks.Steel, 3);
        }

        return mesh.Limb(new(-0.04f, 0, 0), new(0.04f, 0, 0), 0.035f, 0.035f, Inks.Steel, 6);

        static Vector3 Rim(int i)
        {
            (var sin, var cos) = MathF.SinCos(i * MathF.Tau / Sides);
            return new(0, cos * (Wheel - 0.026f), sin * (Wheel - 0.026f));
        }
    }

    private static MeshBuilder Pedals()
    {
        var mesh = new MeshBuilder();
        mesh.Limb(new(-0.09f, 0, 0), new(0.09f, 0, 0), 0.045f, 0.045f, Inks.Steel, 7);
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            mesh.Limb(new(side * 0.09f, 0, 0), new(side * 0.09f, side * 0.17f, 0), 0.014f, 0.012f, Inks.Steel, 4);
            mesh.Box(new(side * 0.14f, side * 0.17f, 0), new(0.09f, 0.03f, 0.1f), Inks.Ink);
        }

        return mesh;
    }
}
