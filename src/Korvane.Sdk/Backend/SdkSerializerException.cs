namespace Vexo.Sdk.Serializers;

/// <summary>What a host catches when data from or for a game can't be read or written.</summary>
public class SdkSerializerException : Exception
{
    public SdkSerializerException()
    {
    }

    public SdkSerializerException(string message)
        : base(message)
    {
    }

    public SdkSerializerException(string message, Exception innerException)
        : base(message, innerException)
    {
    }

    public SdkSerializerException(string message, string typeName, string payload, Exception inner)
        : base(message, inner)
    {
        TypeName = typeName;
        Payload = payload;
    }

    public string? TypeName { get; }

    /// <summary>The text that could not be read.</summary>
    public string? Payload { get; }

    public override string ToString() =>
        $"SdkSerializerException for type {TypeName}. "
        + (InnerException == null ? "" : "The inner exception is: " + InnerException)
        + $" The payload is: {Payload}";
}
