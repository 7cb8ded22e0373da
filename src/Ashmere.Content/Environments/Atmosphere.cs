using System.Numerics;
using Korvane.Engine;

namespace Ashmere.Content.Environments;

/// <summary>Sets the world's light and air for a place and a time of day.</summary>
public static class Atmosphere
{
    /// <summary>Close air, and the sun low ahead of the player's first view.</summary>
    /// <param name="seconds">How long the change from the light before takes.</param>
    public static void Fight(World world, Daylight time, float seconds = 0)
    {
        WorldLight light = world.Use<WorldLight>();
        // At dusk the shadows of a fight fall towards the player.
        light.Turn(time.Name == "Dusk" ? time.Light with { ToSun = new Vector3(-0.6f, 0.5f, -0.42f) } : time.Light, seconds);
        (light.FogStart, light.FogEnd, light.FogMost) = (9, 62, 0.97f);
        (light.AmbientScale, light.DiscPlace, light.DiscRadius) = (1.18f, new Vector2(4, 8), 6.6f);
        light.SkyHeight = 30;
    }

    /// <summary>Wide air, and the sun on the horizon.</summary>
    public static void Map(World world, Daylight time, float seconds = 0)
    {
        WorldLight light = world.Use<WorldLight>();
        light.Turn(time.Light, seconds);
        (light.FogStart, light.FogEnd, light.FogMost) = (150, 560, 0.84f);
        (light.AmbientScale, light.DiscPlace, light.DiscRadius) = (1, new Vector2(5, 0), 3);
        // Little sky is seen over the map, and all its colours are in it.
        light.SkyHeight = 5.5f;
    }

    /// <summary>A sky up to the top of the screen, and a large sun over the lake.</summary>
    public static void Shore(World world)
    {
        WorldLight light = world.Use<WorldLight>();
        (light.FogStart, light.FogEnd, light.FogMost) = (16, 130, 0.75f);
        (light.AmbientScale, light.DiscPlace, light.DiscRadius) = (1, new Vector2(-4.6f, 7.8f), 6.6f);
        light.SkyHeight = 29;
    }
}
