using System.Numerics;
using Ashmere.Content.Shapes;
using Ashmere.Model.Content;
using Korvane.Engine;
using static Korvane.Engine.Color;

namespace Ashmere.Content.Figures;

/// <summary>The eight kinds of rotling and what grew on them.</summary>
public static class Rotlings
{
    private static readonly Color s_fungus = Hex("#D98B4A");
    private static readonly Color s_paleFungus = Hex("#E5B46A");
    private static readonly Color s_tin = Hex("#8FA0A4");

    public static readonly IReadOnlyDictionary<RotlingType, RotlingLook> All = new Dictionary<RotlingType, RotlingLook>
    {
        [RotlingType.Regular] = new(Hex("#9FB79C"), Hex("#5E6B5A")) { BareShins = false, Growth = Shelves },
        [RotlingType.Tank] = new(Hex("#8AA58E"), Hex("#4A4638")) { Width = 1.55f, Height = 1.12f, HeadSize = 0.95f, BareArms = true, Growth = Boulder },
        [RotlingType.Armored] = new(Hex("#98AF98"), Hex("#5B5148")) { Hair = false, Growth = Scrap },
        [RotlingType.Spiked] = new(Hex("#A9B48E"), Hex("#4F4A3A")) { Growth = Thorns },
        [RotlingType.Explosive] = new(Hex("#B7BE86"), Hex("#5D5442")) { Width = 1.1f, Growth = Sacs },
        [RotlingType.Slim] = new(Hex("#B5C9BA"), Hex("#3F4C52")) { Width = 0.72f, Height = 1.22f, Reach = 1.28f, Hair = false, Growth = LongHair },
        [RotlingType.Rotten] = new(Hex("#7F8F6C"), Hex("#3D3A2E")) { Height = 0.9f, Maimed = true, Growth = Mould },
        [RotlingType.Hushling] = new(Hex("#DDE3D2"), Hex("#6C7A86")) { Width = 0.8f, Height = 0.72f, HeadSize = 1.1f, Hooded = true },
    };

    private static void Shelves(MeshBuilder mesh, RotlingLook look)
    {
        Shelf(mesh, new(-0.17f, 1.44f, 0.13f), 0.08f, s_fungus);
        Shelf(mesh, new(-0.14f, 1.36f, 0.06f), 0.1f, s_paleFungus);
        mesh.Joint = PersonMesh.On(Bone.Head);
        for (int i = 0; i < 4; i++)
            Shelf(mesh, new(-0.085f, 1.55f + 0.055f * i, 0.19f - 0.022f * i), 0.058f, i % 2 == 0 ? s_fungus : s_paleFungus, roll: 14);
    }

    private static void Boulder(MeshBuilder mesh, RotlingLook look)
    {
        mesh.Ball(new(0, 1.59f, -0.04f), new Vector3(0.36f, 0.28f, 0.26f), Hex("#5F6E58"));
        mesh.Ball(new(0.2f, 1.68f, 0.02f), new Vector3(0.17f, 0.15f, 0.16f), Hex("#6E7E62"));
        Shelf(mesh, new(-0.28f, 1.68f, -0.05f), 0.14f, s_fungus);
        Shelf(mesh, new(-0.2f, 1.81f, -0.1f), 0.1f, s_paleFungus);
    }

    /// <summary>A road sign on the chest, a pot on the head.</summary>
    private static void Scrap(MeshBuilder mesh, RotlingLook look)
    {
        MeshBuilder sign = mesh.Part().Loft(8, Hex("#C2503A"), new(0, 0.24f), new(0.02f, 0.24f));
        mesh.Add(sign, new(0, 1.24f, 0.29f), pitch: 83);
        mesh.Add(mesh.Part().Box(Vector3.Zero, new(0.28f, 0.055f, 0.02f), Inks.Bone), new(0, 1.24f, 0.325f), pitch: -7);
        mesh.Box(new(-0.24f, 1.42f, 0.16f), new(0.15f, 0.06f, 0.2f), s_tin);
        mesh.Box(new(0.24f, 1.42f, 0.16f), new(0.15f, 0.06f, 0.2f), s_tin);
        mesh.Joint = PersonMesh.On(Bone.Head);
        mesh.Add(mesh.Part().Loft(8, s_tin, new(0, 0.125f, 0.13f), new(0.08f, 0.11f, 0.115f), new(0.13f, 0.05f, 0.05f)), new(0, 1.62f, 0.21f), pitch: 6);
    }

    private static void Thorns(MeshBuilder mesh, RotlingLook look)
    {
        for (int i = 0; i < 11; i++)
        {
            float aside = MathF.Sin((i / 11f - 0.5f) * 2.6f);
            mesh.Limb(
                new(-aside * 0.14f, 1.1f + 0.055f * (i % 6), 0.08f), new(-aside * 0.42f, 1.24f + 0.09f * (i % 6), -0.16f + 0.08f * (i % 3)), 0.028f,
                0.002f, Hex("#D8CBA6"), 4);
        }
    }

    private static void Sacs(MeshBuilder mesh, RotlingLook look)
    {
        mesh.Glow = 0.55f;
        mesh.Ball(new(0, 1.36f, -0.045f), 0.2f, Hex("#FFA63D"));
        mesh.Ball(new(-0.17f, 1.22f, 0.035f), 0.13f, Hex("#FFA63D"));
        mesh.Ball(new(0.17f, 1.2f, 0.055f), 0.14f, Hex("#FFA63D"));
        mesh.Ball(new(-0.05f, 1.08f, 0.235f), 0.15f, Hex("#FFA63D"));
        mesh.Glow = 0;
    }

    private static void LongHair(MeshBuilder mesh, RotlingLook look)
    {
        mesh.Joint = PersonMesh.Between(Bone.Chest, Bone.Head);
        for (int i = 0; i < 5; i++)
            mesh.Limb(new((2 - i) * 0.035f, 1.976f, 0.16f), new((2 - i) * 0.06f, 1.56f - 0.037f * (i % 2), 0.04f), 0.012f, 0.004f, Hex("#2B3A36"), 4);
    }

    private static void Mould(MeshBuilder mesh, RotlingLook look)
    {
        for (int i = 0; i < 4; i++)
            Shelf(mesh, new(0.12f - 0.08f * i, (1.05f + 0.1f * (i % 3)) * look.Height, 0.14f), 0.06f, i % 2 == 0 ? s_fungus : Hex("#C9DB5B"));
    }

    private static void Shelf(MeshBuilder mesh, Vector3 at, float size, Color ink, float roll = 0) =>
        mesh.Add(mesh.Part().Loft(6, ink, new(0, size, size * 0.8f), new(0.025f, size * 0.86f, size * 0.7f)), at, roll: roll);
}
