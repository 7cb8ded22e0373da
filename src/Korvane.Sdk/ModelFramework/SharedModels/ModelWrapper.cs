namespace Korvane.Sdk.ModelFramework;

/// <summary>An arriving shared model, as filters see and may change it.</summary>
public sealed class ModelWrapper(Guid id, byte[] payload)
{
    public Guid Id { get; set; } = id;

    public byte[] Payload { get; set; } = payload;
}
