namespace Korvane.Sdk.Analytics.Client;

using Vexo.Sdk;

/// <summary>The package in which one telemetry event lies on the disk and travels to the backend.</summary>
public static class ClientAnalyticsExtensions
{
    private const int PayloadVersion = 1;

    public static byte[] GetClientAnalyticsPayload(this IClientAnalyticsEvent analyticsEvent)
    {
        using var builder = VexoMessageBuilder.Package(VexoMessageBuilder.DefaultBufferSize);
        builder.Write(PayloadVersion).Write(analyticsEvent.EventType.GetName()).Write((ushort)analyticsEvent.Properties.Count);
        foreach (var (property, value) in analyticsEvent.Properties)
            builder.Write(property.ToString()).Write(value);

        return builder.BuildCopy();
    }

    public static IClientAnalyticsEvent UnwrapClientAnalyticsPayload(this byte[] payload)
    {
        var reader = new VexoMessageReader(payload);
        if (reader.ReadInt32() > PayloadVersion)
            throw new InvalidOperationException("Unsupported client analytics payload version");

        var analyticsEvent = new ClientAnalyticsEvent(reader.ReadString());
        foreach (var (property, value) in reader.ReadDictionary())
            analyticsEvent.AddProperty(Enum.Parse<ClientAnalyticsProperty>(property), value);

        return analyticsEvent;
    }
}
