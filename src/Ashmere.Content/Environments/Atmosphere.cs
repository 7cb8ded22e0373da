namespace Ashmere.Content.Environments;

using Ashmere.Combat;

/// <summary>Sets the world's light and air for a place and a time of day.</summary>
public static class Atmosphere
{
    private static readonly Vector3 s_lowSun = new(0.065f, 0.36f, 0.93f), s_highSun = new(-0.78f, 0.62f, 0.16f), s_moon = new(0.065f, 0.5f, 0.93f);

    /// <summary>Close air. The light comes from where the disc stands, and so does every shadow.</summary>
    public static CombatTimeOfDayEnvironmentSettings FightAt(Daylight time) => time.Name switch
    {
        "Day" => new()
        {
            Light = time.Light with { ToSun = s_highSun },
            CloseLight = new(0.35f, new Color(0.16f, 0.15f, 0.12f), new Color(0.24f, 0.23f, 0.2f), 14, new Color(0.9f, 0.9f, 0.9f), 6, 0.72f),
        },
        "Dusk" => new()
        {
            Light = time.Light with
            {
                ToSun = s_lowSun,
                Sun = new Color(1.05f, 0.6f, 0.3f),
                AmbientUp = new Color(0.46f, 0.47f, 0.58f),
                AmbientSide = new Color(0.44f, 0.43f, 0.55f),
                AmbientDown = new Color(0.34f, 0.28f, 0.38f),
                Shadow = new Color(0.6f, 0.56f, 0.74f),
            },
            CloseLight = new(0.35f, new Color(0.85f, 0.46f, 0.2f), new Color(0.36f, 0.3f, 0.28f), 14, new Color(0.8f, 0.78f, 0.84f), 7, 0.72f),
        },
        _ => new()
        {
            Light = time.Light with { ToSun = s_moon },
            // Whoever comes out of the dark must be seen from afar.
            CloseLight = new(0.35f, new Color(0.2f, 0.34f, 0.36f), new Color(1.05f, 0.74f, 0.42f), 14, new Color(2.35f, 1.4f, 0.72f), 8.5f, 0.3f)
            {
                FigureGlow = 0.65f, FigureRim = new Color(0.4f, 0.58f, 0.55f)
            },
        },
    };

    public static void Fight(World world, Daylight time) => FightAt(time).ApplyTo(world.Use<WorldLight>());

    /// <summary>Wide air, and the sun on the horizon.</summary>
    public static void Map(World world, Daylight time, float seconds = 0)
    {
        var light = world.Use<WorldLight>();
        light.Turn(time.Light, seconds);
        light.Close = CloseLight.None;
        (light.FogStart, light.FogEnd, light.FogMost) = (150, 560, 0.84f);
        (light.AmbientScale, light.DiscPlace, light.DiscRadius) = (1, new Vector2(8, 1.65f), 1.05f);
        // Little sky is seen over the map, and all its colours are in it.
        light.SkyHeight = 5.5f;
    }

    /// <summary>A sky up to the top of the screen, and a large sun over the lake.</summary>
    public static void Shore(World world)
    {
        var light = world.Use<WorldLight>();
        light.Close = CloseLight.None;
        (light.FogStart, light.FogEnd, light.FogMost) = (16, 130, 0.75f);
        (light.AmbientScale, light.DiscPlace, light.DiscRadius) = (1, new Vector2(-4.6f, 7.8f), 6.6f);
        light.SkyHeight = 29;
    }
}
