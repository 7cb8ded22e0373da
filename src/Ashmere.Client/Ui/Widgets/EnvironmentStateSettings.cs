namespace Ashmere.UX;

/// <summary>How the whole world is lit: sky, ambient light and the air between things.</summary>
[Copied]
public sealed record EnvironmentStateSettings
{
    /// <summary>The sky with its sun. The colours below replace those that it brings.</summary>
    public required LightPalette SkyBox { get; set; }

    public Color SkyColor { get; set; }
    public Color EquatorColor { get; set; }
    public Color GroundColor { get; set; }
    public bool Fog { get; set; }

    /// <summary>How much the air hides at most, from 0 to 1.</summary>
    public float FogDensity { get; set; }

    public Color FogColor { get; set; }

    /// <summary>The distance at which the air begins to hide things.</summary>
    public float Start { get; set; }

    public float End { get; set; }

    public static EnvironmentStateSettings Read(WorldLight light) => new()
    {
        SkyBox = light.Palette,
        SkyColor = light.Palette.AmbientUp,
        EquatorColor = light.Palette.AmbientSide,
        GroundColor = light.Palette.AmbientDown,
        Fog = light.FogMost > 0,
        FogDensity = light.FogMost,
        FogColor = light.Palette.Fog,
        Start = light.FogStart,
        End = light.FogEnd,
    };

    public void Apply(WorldLight light)
    {
        light.Turn(SkyBox with { AmbientUp = SkyColor, AmbientSide = EquatorColor, AmbientDown = GroundColor, Fog = FogColor });
        (light.FogMost, light.FogStart, light.FogEnd) = (Fog ? FogDensity : 0, Start, End);
    }
}
