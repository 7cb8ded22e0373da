namespace Ashmere.Combat;

/// <summary>How a place of fights looks at one time of day.</summary>
public sealed class CombatTimeOfDayEnvironmentSettings
{
    public required LightPalette Light { get; set; }
    public CloseLight CloseLight { get; set; } = CloseLight.None;

    /// <summary>Of what lies on the horizon. A bundle may bring it.</summary>
    public Material? BackgroundMaterial { get; set; }

    public float AmbientScale { get; set; } = 1.18f;
    public float FogStartDistance { get; set; } = 9;
    public float FogEndDistance { get; set; } = 62;

    /// <summary>How much the air hides at most.</summary>
    public float FogMost { get; set; } = 0.97f;

    public float SkyHeight { get; set; } = 30;

    /// <summary>Of the sun's disc: degrees clockwise from ahead and above the horizon.</summary>
    public Vector2 DiscPlace { get; set; } = new(4, 8);

    public float DiscRadius { get; set; } = 6.6f;

    public void ApplyTo(WorldLight light)
    {
        light.Turn(Light);
        (light.Close, light.AmbientScale) = (CloseLight, AmbientScale);
        (light.FogStart, light.FogEnd, light.FogMost) = (FogStartDistance, FogEndDistance, FogMost);
        (light.SkyHeight, light.DiscPlace, light.DiscRadius) = (SkyHeight, DiscPlace, DiscRadius);
    }

    public void TakeFrom(WorldLight light)
    {
        (Light, CloseLight, AmbientScale) = (light.Palette, light.Close, light.AmbientScale);
        (FogStartDistance, FogEndDistance, FogMost) = (light.FogStart, light.FogEnd, light.FogMost);
        (SkyHeight, DiscPlace, DiscRadius) = (light.SkyHeight, light.DiscPlace, light.DiscRadius);
    }
}
