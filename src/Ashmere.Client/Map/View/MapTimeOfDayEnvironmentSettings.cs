namespace Ashmere.Map;

/// <summary>How the map looks at one time of day.</summary>
public sealed class MapTimeOfDayEnvironmentSettings
{
    public required LightPalette Light { get; init; }

    /// <summary>What the shared materials of ground, streets, houses and waters turn into.</summary>
    public required Dictionary<Material, Color> Inks { get; init; }

    /// <summary>So that people stand out at night, see <see cref="CloseLight.FigureGlow"/>.</summary>
    public float FigureGlow { get; init; }

    /// <summary>How much of what is far away the air hides.</summary>
    public float FogMost { get; init; } = 0.84f;

    /// <summary>Little sky is seen over the map, and all its colours are in it.</summary>
    public float SkyHeight { get; init; } = 5.5f;

    /// <summary>Of the sun's disc: degrees clockwise from north and above the horizon.</summary>
    public Vector2 DiscPlace { get; init; } = new(8, 1.65f);

    public float DiscRadius { get; init; } = 1.05f;

    public float MinFogStartDistance { get; init; } = 150;
    public float MaxFogStartDistance { get; init; } = 420;
    public float MinFogEndDistance { get; init; } = 560;
    public float MaxFogEndDistance { get; init; } = 1100;
}
