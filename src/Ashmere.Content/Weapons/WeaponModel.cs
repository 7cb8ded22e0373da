using System.Numerics;
using Ashmere.Content.Shapes;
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
        body.Add(new MeshView { Mesh = Build("WeaponBody", look.Body, look) });
        AddPart(body, "Slide", look.Slide, look);
        AddPart(body, "Magazine", look.Magazine, look);
        AddPoint(body, "Muzzle", look.Muzzle);
        AddPoint(body, "LeftGrip", look.Support);
        AddPoint(body, "EjectPort", look.EjectPort);
        return weapon;
    }

    private static void AddPart(SceneObject body, string name, Action<MeshBuilder, WeaponLook>? build, WeaponLook look)
    {
        if (build != null)
            body.AddChild(new SceneObject(name)).Add(new MeshView { Mesh = Build(name, build, look) });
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
