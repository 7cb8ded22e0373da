using Korvane.Engine;

namespace Ashmere.Map;

/// <summary>How the map looks at one time of day.</summary>
public sealed class MapTimeOfDayEnvironmentSettings
{
    public required LightPalette Light { get; init; }

    /// <summary>What the shared materials of ground, streets, houses and waters turn into.</summary>
    public required Dictionary<Material, Color> Inks { get; init; }

    public float MinFogStartDistance { get; init; } = 150;
    public float MaxFogStartDistance { get; init; } = 150;
    public float MinFogEndDistance { get; init; } = 560;
    public float MaxFogEndDistance { get; init; } = 560;
}
