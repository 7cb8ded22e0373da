namespace Korvane.Sdk.Serializers;

using Korvane.Sdk.ModelFramework;

/// <summary>The models and references that one read finished, in that order. An object counts once.</summary>
internal sealed class ModelCapture
{
    public HashSet<ModelRef> ModelRefs { get; } = new(ReferenceEqualityComparer.Instance);

    public HashSet<IModel> Models { get; } = new(ReferenceEqualityComparer.Instance);
}
