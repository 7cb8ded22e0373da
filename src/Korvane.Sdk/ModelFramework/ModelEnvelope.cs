namespace Korvane.Sdk.ModelFramework;

/// <summary>A stored model with the type and data version that it was written in.</summary>
public sealed class ModelEnvelope
{
    /// <summary>Null when no known type bears the stored name.</summary>
    public Type? ModelType { get; set; }

    public string ModelVersion { get; set; } = "0.0.0";

    /// <summary>The model as typed JSON.</summary>
    public byte[] Payload { get; set; } = [];

    /// <summary>Whether the data was written before envelopes existed.</summary>
    public bool IsLegacyData { get; private set; }

    public override string ToString() =>
        ModelType == null ? "ModelEnvelope (empty)" : $"ModelEnvelope ({ModelType.FullName} version {ModelVersion})";
}
