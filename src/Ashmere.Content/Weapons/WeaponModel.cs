using System.Numerics;
using Ashmere.Content.Shapes;
using Ashmere.Model.Content;
using Korvane.Engine;

namespace Ashmere.Content.Weapons;

/// <summary>A weapon as scene objects: what moves is on its own, and every place that hands and effects look for has a name.</summary>
public static class WeaponModel
{
    /// <summary>The grip is the origin, so the weapon hangs in the hand as it is.</summary>
    public static SceneObject Create(WeaponLook look)
    {
        var weapon = new SceneObject("Weapon");
        var body = new SceneObject("WeaponBody") { Transform = { LocalPosition = -look.Grip } };
        weapon.AddChild(body);
        body.Add(new MeshView { Mesh = Build("WeaponBody", look.Body + Extras(look), look) });
        AddPart(body, "Slide", look.Slide, look);
        AddPart(body, "Magazine", look.Magazine, look);
        if (look.Class == WeaponClass.Bow)
        {
            AddString(body, "StringTop", 1);
            AddString(body, "StringFoot", -1);
        }

        weapon.Add(new Animator { Controller = look.Class == WeaponClass.Bow ? WeaponMotion.Bow : WeaponMotion.Gun });
        AddPoint(body, "Muzzle", look.Muzzle);
        AddPoint(body, "LeftGrip", look.Support);
        AddPoint(body, "EjectPort", look.EjectPort);
        return weapon;
    }

    private static Action<MeshBuilder, WeaponLook>? Extras(WeaponLook look) => (Action<MeshBuilder, WeaponLook>?)Delegate.Combine(look.Extras);

    private static void AddPart(SceneObject body, string name, Action<MeshBuilder, WeaponLook>? build, WeaponLook look)
    {
        if (build != null)
            body.AddChild(new SceneObject(name)).Add(new MeshView { Mesh = Build(name, build, look) });
    }

    /// <summary>One metre long and straight; the bow's motion fits it between tip and arrow.</summary>
    private static void AddString(SceneObject body, string name, int end)
    {
        MeshBuilder line = new MeshBuilder().Limb(Vector3.Zero, Vector3.UnitZ, 0.003f, 0.003f, Inks.Bone, 4);
        SceneObject half = body.AddChild(line.ToObject(name));
        half.Transform.LocalPosition = new Vector3(0, end * 0.62f, -0.1f);
        half.Transform.LocalRotation = Angles.Look(new(0, -end * 0.62f, -0.12f));
        half.Transform.LocalScale = new Vector3(1, 1, 0.631f);
    }

    private static void AddPoint(SceneObject body, string name, Vector3 place) =>
        body.AddChild(new SceneObject(name) { Transform = { LocalPosition = place } });

    private static Mesh Build(string name, Action<MeshBuilder, WeaponLook> build, WeaponLook look)
    {
        var mesh = new MeshBuilder();
        build(mesh, look);
        return mesh.ToMesh(name);
    }
}
