namespace Ashmere.Content.Environments;

using Ashmere.Combat;
using Ashmere.Content.Effects;
using Ashmere.Model.Combat;
using static Korvane.Engine.Color;

/// <summary>What shots do to the car of somebody who packed in a hurry: luggage flies off its roof, and its windows break.</summary>
internal static class PackedCar
{
    private const float Doors = 0.82f, Roof = 1.33f;

    public static void Furnish(SceneObject car)
    {
        // What slides off the roof must not stop in the air beside it.
        var body = car.Get<BoxCollider>()!;
        var load = body.Size.Y;
        (body.Center, body.Size) = (body.Center with { Y = Doors / 2 }, body.Size with { Y = Doors });
        AddPart(car, new SceneObject("Cabin"), new(0.05f, (Doors + load) / 2, -0.2f), new(1.2f, load - Doors, 1.85f), HitEffect.Metal);

        AddLuggage(car, "#5E6B45", new(0.78f, 0.26f, 0.5f), load, -0.82f, 6);
        AddLuggage(car, "#D9A441", new(0.44f, 0.42f, 0.4f), load, -0.26f, -14);
        AddLuggage(car, "#3F7C88", new(0.66f, 0.22f, 0.46f), load, 0.3f, 3);
        car.Add(new PhysicsPropView());

        var middle = (Doors + Roof) / 2;
        AddWindow(car, new(0, middle, -1.18f), new(1.16f, 0.36f, 0.03f), Angles.ToRotation(20.5f, 0));
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
            AddWindow(car, new(side * 0.705f, middle, -0.2f), new(0.03f, 0.36f, 1.5f), Angles.ToRotation(0, 0, side * 15));
    }

    private static void AddLuggage(SceneObject car, string ink, Vector3 size, float load, float along, float yaw)
    {
        var piece = AddPart(car, Dressing.Suitcase(size, Hex(ink)).ToObject("Luggage"), new(0.05f, load + size.Y / 2 + 0.01f, along), size, HitEffect.Wood);
        piece.Transform.LocalRotation = Angles.ToRotation(0, yaw);
        piece.Add(new Body { Mass = 1.3f, Kinematic = true, Pushes = false, Loose = true });
    }

    private static void AddWindow(SceneObject car, Vector3 at, Vector3 size, Quaternion turn)
    {
        var pane = AddPart(car, new MeshBuilder().Box(Vector3.Zero, size, Hex("#8FB5B3")).ToObject("Window"), at, size, HitEffect.Glass);
        pane.Transform.LocalRotation = turn;
        pane.Add(new CombatDestructiblePropView { DestroyEffect = FightEffects.Shatter });
    }

    private static SceneObject AddPart(SceneObject car, SceneObject part, Vector3 at, Vector3 size, HitEffect surface)
    {
        part.Transform.LocalPosition = at;
        part.Add(new BoxCollider { Size = size });
        part.Add(new CombatCollider { ColliderType = ColliderType.Prop, HitEffect = surface });
        return car.AddChild(part);
    }
}
