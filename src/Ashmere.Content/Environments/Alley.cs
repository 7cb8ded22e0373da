namespace Ashmere.Content.Environments;

using static Korvane.Engine.Color;

/// <summary>Steps between old houses, down to the water. People stand there and talk, until somebody comes up the steps.</summary>
public static class Alley
{
    private const float Half = 2.3f, Shore = 22;

    private static readonly (Color Wall, Color Roof)[] s_houses =
    [
        (Hex("#C98D6B"), Hex("#59493F")), (Hex("#8FAAA4"), Hex("#5A4A44")), (Hex("#E2C79A"), Hex("#A2503A")), (Hex("#B9705A"), Hex("#3F6E70")),
    ];

    public static SceneObject Build(Daylight time)
    {
        var place = new Scenery("Alley") { Eye = Mirror.Eye, ToSun = Atmosphere.FightAt(time).Light.ToSun };
        var chance = new Random(11);
        var dark = time.Name != "Day";
        var solids = place.Solids;
        for (var i = 3; i >= 0; i--)
        {
            foreach (var side in (ReadOnlySpan<int>)[-1, 1])
            {
                (var wall, var roof) = s_houses[(i + (side > 0 ? 2 : 0)) % 4];
                var house = new HouseLook(wall, roof)
                {
                    Width = 4.6f, Depth = 5, Height = 5.2f + (i + (side > 0 ? 1 : 0)) % 2 * 1.1f, RoofHeight = 1.8f, Lit = dark ? 0.5f : 0,
                    Seed = i * 2 + side + 4
                };
                solids.Add(house.Build(), new(side * (Half + 2.5f + i % 2 * 0.25f), 0, 4.4f + i * 4.8f), yaw: side * -90);
            }
        }

        List<(Vector3, float)> lights = [];
        foreach ((var side, var z) in (ReadOnlySpan<(int, float)>)[(-1, 8.2f), (1, 13), (-1, 17.8f)])
        {
            solids.Add(Dressing.Lamp(dark), new(side * (Half - 0.15f), 0, z), yaw: side > 0 ? 180 : 0);
            lights.Add((new(side * (Half - 0.85f), 4.1f, z), 0.85f));
        }

        Dressing.Laundry(solids, new(-Half, 4.9f, 9), new(Half, 5.3f, 9.6f), 0.4f, 5, ('s', "#F3E3C4"), ('x', "#C8553A"), ('t', "#3F7C88"), ('k', "#F2B84B"));
        Dressing.Laundry(solids, new(-Half, 5.6f, 15.4f), new(Half, 5.2f, 14.6f), 0.5f, 9, ('t', "#F2B84B"), ('s', "#E8DCC3"), ('c', "#E4573A"));
        // Along the walls, out of everybody's way.
        solids.Add(Covers.Crates().Whole, new(-1.9f, 0, 6.6f), yaw: 86).Add(Covers.Sandbags().Whole, new(2, 0, 9.4f), yaw: 90);
        solids.Add(Dressing.Boat(Hex("#C8553A"), lantern: true), new(0.4f, 0, Shore + 2.4f), yaw: 196, roll: 4);
        lights.Add((new(0.1f, 1.2f, Shore + 1), 0.6f));
        AddGround(place, time, chance, new Mirror(time.Light, time.Water));
        var alley = place.ToObject();
        Street.AddSky(alley, time);
        alley.AddChild(Air.Motes(time));
        if (dark)
            alley.AddChild(Air.Halos(lights, 0.17f, Hex("#FFC25A")));
        return alley;
    }

    private static void AddGround(Scenery place, Daylight time, Random chance, Mirror mirror)
    {
        var stone = Lerp(Hex("#8A7F74"), time.Road, time.IsNight ? 0.15f : 0.25f);
        mirror.AddPool(place, 0, [new(-60, Shore - 1), new(60, Shore - 1), new(60, 170), new(-60, 170)], []);
        place.AddRectangle(5, stone, -20, -12, 20, Shore);
        for (var row = 0; row < 26; row++)
        {
            // Cobbles, laid by somebody who had time.
            for (var i = -3; i <= 3; i++)
                place.AddPatch(
                    6, Lerp(stone, i * row % 3 == 0 ? Hex("#5E5650") : Hex("#B8AA96"), 0.2f), new(i * 0.66f + row % 2 * 0.33f, row * 0.8f + 0.4f),
                    new(0.3f, 0.34f), chance);
        }

        mirror.AddPool(place, 7, [new(-0.9f, 5.4f), new(0.3f, 5.1f), new(0.9f, 6), new(0.2f, 6.9f), new(-0.8f, 6.5f)], []);
        mirror.AddPool(place, 7, [new(0.2f, 11), new(1.3f, 10.6f), new(1.5f, 12), new(0.5f, 12.6f)], []);
    }
}
