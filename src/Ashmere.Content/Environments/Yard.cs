using System.Numerics;
using Ashmere.Content.Shapes;
using Korvane.Engine;
using static Korvane.Engine.Color;

namespace Ashmere.Content.Environments;

/// <summary>A fight in a farmyard: a barn ahead, a well, hay and an orchard. The player stands at the origin and looks ahead.</summary>
public static class Yard
{
    public static SceneObject Build(Daylight time)
    {
        var place = new Scenery("Yard");
        var chance = new Random(8);
        bool dark = time.Name != "Day";
        AddGround(place, time, chance);
        MeshBuilder solids = place.Solids;

        solids.Add(new HouseLook(Hex("#A2503A"), Hex("#4A4038")) { Width = 12, Depth = 9, Height = 5, RoofHeight = 4, Seed = 4 }.Build(), new(7, 0, 36), yaw: 196);
        solids.Add(
            new HouseLook(Hex("#E2CFAE"), Hex("#3F6E70")) { Width = 7, Depth = 9, Height = 3.8f, RoofHeight = 2.8f, Lit = dark ? 0.6f : 0, Seed = 7 }.Build(),
            new(-13, 0, 23), yaw: 100);
        solids.Add(new HouseLook(Hex("#9DB0A2"), Hex("#59493F")) { Width = 5, Depth = 6, Height = 2.8f, Seed = 11 }.Build(), new(14, 0, 14), yaw: -98);
        AddSilo(solids, new(-4.5f, 0, 39));
        AddWell(solids, new(-4.2f, 0, 12));
        for (int i = 0; i < 5; i++)
            solids.Add(HayBale(), new(4.6f + i % 3 * 1.15f, i / 3 * 1.1f, 16.5f + i % 2 * 0.3f), yaw: i * 9 - 14);

        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            for (int i = 0; i < 5; i++)
            {
                if ((i * 2 + side) % 7 != 1)
                    solids.Add(Props.Fence(6.6f), new(side * 9.4f, 0, 2 + i * 7), yaw: 90 + i % 3 * 2);
            }
        }

        for (int i = 0; i < 12; i++)
        {
            Vector3 at = new((i % 2 == 0 ? 1 : -1) * (13 + chance.NextSingle() * 12), 0, 3 + i * 4.4f);
            solids.Add(
                i % 4 == 3 ? Props.DeadTree(i) : Props.RoundTree(Lerp(time.Park, Hex("#C98D4A"), i % 3 * 0.25f), i), at, yaw: i * 50,
                scale: 1.3f + chance.NextSingle() * 0.7f);
        }

        solids.Add(Props.Lamp(dark), new(-7.6f, 0, 17), yaw: 20);
        solids.Add(Props.Car(Hex("#8E4A3A")), new(-6.4f, 0, 27), yaw: 62);
        return place.ToObject();
    }

    private static void AddGround(Scenery place, Daylight time, Random chance)
    {
        Color meadow = Lerp(time.Ground, time.Park, 0.55f), earth = Lerp(Hex("#8A7458"), time.Ground, 0.35f);
        for (int x = -5; x < 5; x++)
        {
            for (int z = -2; z < 9; z++)
                place.AddRectangle(0, (x + z) % 2 == 0 ? meadow : Lerp(meadow, time.Ground, 0.25f), x * 14, z * 14, x * 14 + 14, z * 14 + 14);
        }

        place.AddPath(1, 15, Lerp(earth, meadow, 0.4f), new(0, -8), new(-1, 12), new(2, 30));
        place.AddPath(2, 12.5f, earth, new(0, -8), new(-1, 12), new(2, 29));
        for (int i = 0; i < 18; i++)
            place.AddPatch(
                3, Lerp(earth, i % 3 == 0 ? time.Water : meadow, i % 3 == 0 ? 0.6f : 0.5f),
                new((chance.NextSingle() - 0.5f) * 11, 3 + chance.NextSingle() * 28), new(0.8f, 0.5f), chance);
    }

    private static MeshBuilder HayBale()
    {
        var mesh = new MeshBuilder();
        mesh.Box(new(0, 0.55f, 0), new(1.1f, 1.1f, 1.7f), Hex("#D9B45F"));
        mesh.Box(new(0, 0.55f, 0.45f), new(1.14f, 1.14f, 0.08f), Hex("#A8823E"));
        return mesh.Box(new(0, 0.55f, -0.45f), new(1.14f, 1.14f, 0.08f), Hex("#A8823E"));
    }

    private static void AddWell(MeshBuilder mesh, Vector3 at)
    {
        MeshBuilder well = mesh.Part().Loft(9, Hex("#A9A38E"), new(0, 0.95f), new(0.45f, 0.9f) { Ink = Hex("#B9B39F") }, new(0.85f, 0.95f));
        well.Loft(9, Hex("#1C2C30"), new(0.84f, 0.7f), new(0.87f, 0.7f));
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            well.Box(new(side * 0.85f, 1.4f, 0), new(0.14f, 1.8f, 0.14f), Inks.Wood);
            well.Sheet(Hex("#8E4A3A"), new(-1.2f, 2.2f, side * 0.85f), new(1.2f, 2.2f, side * 0.85f), new(1.2f, 2.85f, 0), new(-1.2f, 2.85f, 0));
        }

        well.Limb(new(-0.85f, 1.9f, 0), new(0.85f, 1.9f, 0), 0.07f, 0.07f, Inks.Wood.Dark(0.8f), 6);
        well.Limb(new(0.1f, 1.9f, 0), new(0.1f, 1.2f, 0), 0.015f, 0.015f, Inks.Bone, 4);
        well.Loft(7, Inks.Steel, new(0.98f, 0.13f), new(1.22f, 0.17f));
        mesh.Add(well, at, yaw: 24);
    }

    private static void AddSilo(MeshBuilder mesh, Vector3 at) =>
        mesh.Add(mesh.Part().Loft(
            10, Hex("#B9B39F"), new(0, 2.2f), new(8.5f, 2.2f) { Ink = Hex("#8E4A3A") }, new(9.8f, 1.3f) { Ink = Hex("#8E4A3A") }, new(10.4f, 0.1f)), at);
}
