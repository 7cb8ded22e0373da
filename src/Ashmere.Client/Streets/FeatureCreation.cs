namespace Ashmere.Map.Features;

/// <summary>A feature that is about to be built. Whoever listens may change the style or put another in its place.</summary>
public sealed class FeatureCreation(MapFeature feature, FeatureStyle style)
{
    public MapFeature Feature { get; } = feature;
    public FeatureStyle Style { get; set; } = style;
}

/// <summary>A feature that stands on the map now.</summary>
public readonly record struct FeatureCreated(MapFeature Feature, SceneObject Object);
