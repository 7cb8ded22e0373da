namespace Korvane.Sdk.Serializers;

using Korvane.Sdk.ModelFramework;

/// <summary>An object that was read, with its models and model references: nested ones first, the root last.</summary>
public sealed class DeserializationCaptureResult(
    object? result,
    IEnumerable<ModelRef>? capturedModelRefs,
    IEnumerable<IModel>? capturedModels)
{
    public object? Result { get; } = result;

    public IEnumerable<ModelRef> CapturedModelRefs { get; } = capturedModelRefs ?? [];

    public IEnumerable<IModel> CapturedModels { get; } = capturedModels ?? [];
}
