using Korvane.Engine;
using static Korvane.Engine.Color;

namespace Ashmere.Content.Environments;

/// <summary>The colours of the lake at one time of day.</summary>
internal sealed record ShoreInks(Color FarHills, Color Hills, Color NearHills)
{
    public static readonly ShoreInks Dusk = new(Hex("#C9705C"), Hex("#8E5260"), Hex("#5F4756"))
    {
        Air = Hex("#D07A62"),
        WetAir = Hex("#B8666A"),
        FarWater = Hex("#F7B070"),
        Water = Hex("#8C5560"),
        NearWater = Hex("#1D3A46"),
        Glare = Hex("#FFE0A0"),
    };

    public static readonly ShoreInks Night = new(Hex("#2B5F68"), Hex("#1F4A56"), Hex("#163743"))
    {
        Air = Hex("#23525C"),
        WetAir = Hex("#1D4650"),
        FarWater = Hex("#3A7680"),
        Water = Hex("#1F4653"),
        NearWater = Hex("#0C1A24"),
        Glare = Hex("#CFE6DC"),
    };

    /// <summary>How much of its own colour the water shows.</summary>
    private const float Depth = 0.55f;

    public required Color Air { get; init; }

    /// <summary>What distance fades to in the mirror of the water.</summary>
    public required Color WetAir { get; init; }

    public required Color FarWater { get; init; }
    public required Color Water { get; init; }
    public required Color NearWater { get; init; }

    /// <summary>The sun on the waves.</summary>
    public required Color Glare { get; init; }

    /// <summary>The light of the world as the water shows it.</summary>
    public LightPalette Mirror(LightPalette light) => light with
    {
        Fog = WetAir,
        SkyHorizon = Lerp(light.SkyHorizon, FarWater, Depth),
        SkyLower = Lerp(light.SkyLower, Lerp(FarWater, Water, 0.64f), Depth),
        SkyUpper = Lerp(light.SkyUpper, Lerp(Water, NearWater, 0.42f), Depth),
        SkyTop = Lerp(light.SkyTop, NearWater, Depth),
        Disc = Lerp(light.Disc, Lerp(FarWater, Water, 0.8f), Depth),
    };
}
