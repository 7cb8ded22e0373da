namespace Korvane.Sdk.Serializers;

public class SdkSerializerException : Vexo.Sdk.Serializers.SdkSerializerException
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
        : base(message, typeName, payload, inner)
    {
    }
}
