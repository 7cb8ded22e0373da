namespace Korvane.Sdk.ModelFramework;

using Vexo.Sdk;

/// <summary>
/// A stored model with the type and data version that it was written in, so that older data can be migrated.
/// Data from before envelopes existed is accepted as version 0.0.0.
/// </summary>
public sealed class ModelEnvelope
{
    private const int MagicPosition = 5;
    private const int VersionPosition = 9;
    private const byte CurrentEnvelopeVersion = 0;

    /// <summary>Room for all but the payload. The longest part by far is the type's name.</summary>
    private const int HeaderMaxSize = 4096;

    private static readonly byte[] s_leadingBytes = "Vexo"u8.ToArray();

    /// <summary>Null when no known type bears the stored name.</summary>
    public Type? ModelType { get; set; }

    public string ModelVersion { get; set; } = "0.0.0";

    /// <summary>The model as typed JSON.</summary>
    public byte[] Payload { get; set; } = [];

    /// <summary>Whether the data was written before envelopes existed.</summary>
    public bool IsLegacyData { get; private init; }

    public static byte[] Save(Type modelType, string version, byte[] data)
    {
        using var builder = VexoMessageBuilder.Package(data.Length + HeaderMaxSize);
        return builder
            .WriteRaw(s_leadingBytes, 0, s_leadingBytes.Length)
            .Write(CurrentEnvelopeVersion)
            .Write(modelType.FullName!)
            .Write(version)
            .Write(data)
            .BuildCopy();
    }

    public byte[] Save() =>
        Save(ModelType ?? throw new InvalidOperationException("ModelEnvelope.ModelType is null"), ModelVersion, Payload);

    /// <param name="data">The stored bytes.</param>
    /// <param name="defaultType">The model type of data that doesn't name one itself.</param>
    public static ModelEnvelope Load(byte[]? data, Type? defaultType)
    {
        if (data == null
            || data.Length <= VersionPosition
            || !data.AsSpan(MagicPosition, s_leadingBytes.Length).SequenceEqual(s_leadingBytes))
            return LoadLegacyData(data ?? [], defaultType);
        if (data[VersionPosition] != CurrentEnvelopeVersion)
            throw new InvalidOperationException($"Unknown envelope version {data[VersionPosition]}");

        var reader = new VexoMessageReader(data);
        reader.ReadBytesCopy(s_leadingBytes.Length + sizeof(byte));
        return new ModelEnvelope
        {
            ModelType = SdkTypeResolver.Resolve(reader.ReadString()),
            ModelVersion = reader.ReadString(),
            Payload = reader.ReadBytesCopy(),
        };
    }

    public static ModelEnvelope LoadLegacyData(byte[] data, Type? defaultType) =>
        new() { ModelType = defaultType, Payload = data, IsLegacyData = true };

    public override string ToString() =>
        ModelType == null ? "ModelEnvelope (empty)" : $"ModelEnvelope ({ModelType.FullName} version {ModelVersion})";
}
