namespace Korvane.Sdk.Serializers;

/// <summary>
/// Writes and reads objects as JSON. Typed JSON is the length of the type's full name, the name and the JSON text;
/// it is what travels between client and backend and what saves hold.
/// </summary>
public interface ISerializer
{
    byte[] Serialize(object obj);

    byte[] SerializeWithType(object obj);

    T? Deserialize<T>(byte[] data);

    T? DeserializeWithType<T>(byte[] data);

    object? DeserializeWithType(byte[] data);

    Type? ExtractType(byte[] data);

    /// <summary>The JSON part of typed JSON.</summary>
    byte[] ExtractPayload(byte[] data);

    /// <summary>Reads typed JSON and also tells every model and model reference in it.</summary>
    DeserializationCaptureResult DeserializeAndCapture(byte[] data);
}
