using System.Numerics;
using Korvane.Engine;
using static Korvane.Engine.Color;

namespace Ashmere.Content.Environments;

/// <summary>A fight in the middle of a road between houses. The player stands at the origin and looks ahead.</summary>
public static class Street
{
    private static readonly (Color Wall, Color Roof)[] s_houses =
    [
        (Hex("#D9C29C"), Hex("#A2503A")), (Hex("#9DB0A2"), Hex("#5A4A44")), (Hex("#E2CFAE"), Hex("#3F6E70")), (Hex("#C98D6B"), Hex("#59493F")),
    ];

    public static SceneObject Build(Daylight time)
    {
        var place = new Scenery("Street");
        var chance = new Random(5);
        bool dark = time.Name != "Day";
        AddRoad(place, time, chance);

        for (int i = 0; i < 6; i++)
        {
            foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            {
                (Color wall, Color roof) = s_houses[(i * 2 + (side > 0 ? 1 : 0)) % 4];
                var house = new HouseLook(wall, roof)
                {
                    Width = 7, Depth = 8, Height = 3.6f + i % 2 * 1.6f, RoofHeight = 2.4f, Lit = dark ? 0.3f : 0, Seed = i * 3 + side + 9
                };
                place.Solids.Add(house.Build(), new(side * (11.2f + i % 2), 0, 9 + i * 11.5f), yaw: side * -90);
            }
        }

        for (int i = 0; i < 9; i++)
        {
            Vector3 at = new((i % 2 == 0 ? 1 : -1) * (6.6f + chance.NextSingle() * 1.6f), 0, 5 + i * 7);
            place.Solids.Add(i % 3 == 0 ? Props.Fir(Hex("#5E7F62")) : Props.DeadTree(i), at, yaw: i * 70, scale: 1.25f * (0.8f + chance.NextSingle() * 0.5f));
        }

        for (int i = 0; i < 5; i++)
        {
            place.Solids.Add(Props.Lamp(dark), new(-5.6f, 0, 6 + 12 * i));
            place.Solids.Add(Props.Lamp(dark), new(5.6f, 0, 6 + 12 * i), yaw: 180);
        }

        place.Solids.Add(Props.Car(Hex("#4F8791")), new(2.7f, 0, 13.5f), yaw: 151);
        place.Solids.Add(Props.Car(Hex("#C9A15F")), new(-2.9f, 0, 24), yaw: -37);
        place.Solids.Add(Props.Fence(3.8f), new(-5.4f, 0, 5.3f), yaw: 90);
        return place.ToObject();
    }

    private static void AddRoad(Scenery place, Daylight time, Random chance)
    {
        Color earth = Lerp(time.Ground, Hex("#5E5A4C"), 0.35f), road = Lerp(Hex("#6D6A66"), time.Road, time.IsNight ? 0.1f : 0.28f);
        for (int x = -5; x < 5; x++)
        {
            for (int z = -2; z < 9; z++)
                place.AddRectangle(0, (x + z) % 2 == 0 ? earth : Lerp(earth, time.Park, 0.3f), x * 14, z * 14, x * 14 + 14, z * 14 + 14);
        }

        place.AddRectangle(1, Lerp(road, time.Road, 0.45f), -5.2f, -10, 5.2f, 130);
        place.AddRectangle(2, road, -4, -10, 4, 130);
        for (int i = 0; i < 26; i++)
            place.AddPatch(3, Lerp(road, time.Ground, 0.5f), new((chance.NextSingle() - 0.5f) * 6.6f, 3 + chance.NextSingle() * 30), new(0.55f, 0.4f), chance);
        for (int i = 0; i < 16; i++)
            place.AddRectangle(4, time.Road, -0.1f, i * 5 - 4, 0.1f, i * 5 - 1.6f);
    }
}
