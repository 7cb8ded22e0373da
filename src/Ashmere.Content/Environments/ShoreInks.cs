namespace Ashmere.Content.Environments;

using static Korvane.Engine.Color;

/// <summary>The colours of the lake at dusk.</summary>
internal static class ShoreInks
{
    public static readonly Color FarHills = Hex("#C9705C");
    public static readonly Color Hills = Hex("#8E5260");
    public static readonly Color NearHills = Hex("#5F4756");
    public static readonly Color Air = Hex("#D07A62");

    /// <summary>The sun on the waves.</summary>
    public static readonly Color Glare = Hex("#FFE0A0");

    /// <summary>How much of its own colour the water shows.</summary>
    private const float Depth = 0.55f;

    private static readonly Color s_farWater = Hex("#F7B070"), s_water = Hex("#8C5560"), s_nearWater = Hex("#1D3A46");

    /// <summary>The light of the world as the water shows it.</summary>
    public static LightPalette Mirror(LightPalette light) => light with
    {
        Fog = Hex("#B8666A"),
        SkyHorizon = Lerp(light.SkyHorizon, s_farWater, Depth),
        SkyLower = Lerp(light.SkyLower, Lerp(s_farWater, s_water, 0.64f), Depth),
        SkyUpper = Lerp(light.SkyUpper, Lerp(s_water, s_nearWater, 0.42f), Depth),
        SkyTop = Lerp(light.SkyTop, s_nearWater, Depth),
        Disc = Lerp(light.Disc, Lerp(s_farWater, s_water, 0.8f), Depth),
    };
}
