namespace Ashmere.Content.Figures;

using Ashmere.Combat;
using static Korvane.Engine.Color;

/// <summary>What raiders wear over their coats. All of it belonged to somebody.</summary>
internal static class RaiderGear
{
    private static readonly Lazy<Mesh> s_shells = new(Shells), s_bedroll = new(Bedroll), s_canteen = new(Canteen), s_knife = new(Knife),
        s_roadSign = new(RoadSign), s_tyre = new(Tyre);

    public static void AddTo(SceneObject raider, PersonLook look)
    {
        raider.Add(new RaiderAccessoryView
        {
            Accessories = [Hang("Shells", s_shells, Bone.Chest), Hang("Bedroll", s_bedroll, Bone.Chest)],
            ExclusiveAccessories =
            [
                Hang("Canteen", s_canteen, Bone.Hips), Hang("Knife", s_knife, Bone.Hips, isWorn: true),
                Hang("RoadSign", s_roadSign, Bone.Chest), Hang("Tyre", s_tyre, Bone.Chest, isWorn: true),
            ],
        });

        // The meshes are those of a slim person, from the joint that carries them.
        SceneObject Hang(string name, Lazy<Mesh> mesh, Bone bone, bool isWorn = false)
        {
            var item = raider.Find(Skeleton.NameOf(bone))!.AddChild(new SceneObject(name) { Active = isWorn });
            item.Transform.LocalScale = new Vector3(look.Bulk, 1, look.Bulk);
            item.Add(new MeshView { Mesh = mesh.Value, CastsShadow = false });
            return item;
        }
    }

    private static Mesh Shells()
    {
        var mesh = new MeshBuilder();
        Vector3 from = new(0.17f, 0.22f, 0.085f), to = new(-0.15f, -0.1f, 0.135f);
        mesh.Tube(4, Inks.Wood.Dark(0.7f), new(new(0.1f, 0.29f, -0.02f), 0.022f), new(from, 0.024f), new(to, 0.024f), new(new(-0.17f, -0.13f, 0.02f), 0.022f));
        for (var i = 0; i < 6; i++)
        {
            var at = Vector3.Lerp(from, to, (i + 0.5f) / 6) + new Vector3(0, 0, 0.03f);
            mesh.Limb(at - new Vector3(0.014f, 0.018f, 0), at + new Vector3(0.03f, 0.04f, 0), 0.014f, 0.014f, i % 2 == 0 ? Inks.Ember : Inks.Brass, 5);
        }

        return mesh.ToMesh("Shells");
    }

    private static Mesh Bedroll()
    {
        var mesh = new MeshBuilder();
        mesh.Limb(new(-0.22f, 0.2f, -0.2f), new(0.22f, 0.16f, -0.2f), 0.085f, 0.085f, Hex("#8C9A6E"), 7);
        foreach (var x in (ReadOnlySpan<float>)[-0.12f, 0.12f])
            mesh.Limb(new(x - 0.016f, 0.182f - x * 0.09f, -0.2f), new(x + 0.016f, 0.179f - x * 0.09f, -0.2f), 0.092f, 0.092f, Inks.Wood.Dark(0.6f), 7);
        return mesh.ToMesh("Bedroll");
    }

    private static Mesh Canteen()
    {
        var mesh = new MeshBuilder();
        mesh.Limb(new(-0.185f, -0.03f, 0.02f), new(-0.245f, -0.03f, 0.02f), 0.08f, 0.072f, Hex("#6E8C8A"), 8);
        mesh.Limb(new(-0.215f, 0.04f, 0.02f), new(-0.215f, 0.075f, 0.02f), 0.02f, 0.02f, Inks.Steel, 5);
        return mesh.ToMesh("Canteen");
    }

    private static Mesh Knife()
    {
        var mesh = new MeshBuilder();
        mesh.Limb(new(-0.19f, 0.06f, 0.03f), new(-0.205f, 0.15f, 0.05f), 0.018f, 0.015f, Hex("#C8553A"), 5);
        mesh.Box(new(-0.19f, 0.055f, 0.03f), new(0.022f, 0.016f, 0.085f), Inks.Steel);
        mesh.Box(new(-0.185f, -0.06f, 0.015f), new(0.026f, 0.22f, 0.06f), Inks.Wood.Dark(0.75f), taper: 1.3f);
        return mesh.ToMesh("Knife");
    }

    /// <summary>Bent over the left shoulder; one can still read that the way was closed.</summary>
    private static Mesh RoadSign()
    {
        var mesh = new MeshBuilder();
        mesh.Add(
            mesh.Part().Loft(8, Hex("#C2503A"), new(0, 0.15f), new(0.014f, 0.15f)).Box(new(0, 0.018f, 0), new(0.2f, 0.012f, 0.045f), Inks.Bone),
            new(-0.225f, 0.275f, 0), roll: 24);
        return mesh.ToMesh("RoadSign");
    }

    private static Mesh Tyre()
    {
        var mesh = new MeshBuilder();
        for (var i = 0; i < 3; i++)
            mesh.Add(
                mesh.Part().Box(Vector3.Zero, new(0.12f, 0.026f, 0.2f), Hex(i % 2 == 0 ? "#2E2C30" : "#3E3B40")),
                new(-0.165f - 0.075f * i, 0.285f - 0.014f * i * (i + 1), 0), roll: 8 + 26 * i);
        return mesh.ToMesh("Tyre");
    }
}
