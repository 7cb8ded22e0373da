namespace Korvane.Sdk.ModelFramework;

using System.Globalization;
using System.IO.Compression;
using Korvane.Engine;
using Korvane.Sdk.Serializers;

/// <summary>The build's backend and this device, as the session tells them.</summary>
public sealed class ClientPipelineOptions : IPipelineOptions
{
    private readonly List<string> _externalServiceNames = [];

    public ClientPipelineOptions(
        string gameCode, string gameVersion, string serverEndpoint, uint serverPort, string serverLocalPath, ISerializer serializer)
    {
        CheckText(gameCode, nameof(gameCode));
        CheckText(gameVersion, nameof(gameVersion));
        CheckText(serverEndpoint, nameof(serverEndpoint));
        if (serverPort is 0 or > ushort.MaxValue)
            throw new ArgumentException("Value must be between 1 and 65535", nameof(serverPort));

        GameCode = gameCode;
        GameVersion = gameVersion;
        ServerEndpoint = serverEndpoint;
        ServerPort = serverPort;
        ServerLocalPath = serverLocalPath;
        Serializer = serializer;

        var device = World.Current.Use<Device>();
        var screen = World.Current.Use<Screen>().Size;
        ClientVersion = device.AppVersion;
        DeviceModel = device.Model;
        DeviceLanguage = device.Language;
        DeviceOperatingSystem = device.OperatingSystem;
        GraphicsDeviceName = device.GraphicsName;
        GraphicsMemory = ToText(device.GraphicsMemory);
        GraphicsShaderLevel = ToText(device.GraphicsShaderLevel);
        SystemMemory = ToText(device.SystemMemory);
        ScreenWidth = ToText((int)screen.X);
        ScreenHeight = ToText((int)screen.Y);
    }

    public string ServerEndpoint { get; }

    public uint ServerPort { get; }

    public string ServerLocalPath { get; }

    public string GameCode { get; }

    public string GameVersion { get; }

    public ISerializer Serializer { get; }

    public string? DeviceCountryCode { get; private set; }

    public string? ConnectionType { get; private set; }

    public string? AdvertisingIdentifier { get; private set; }

    public uint? AckIncomingCommandPeriod { get; private set; }

    public string? ClientVersion { get; }

    public string? DeviceModel { get; }

    public string? DeviceLanguage { get; }

    public string? GraphicsDeviceName { get; }

    public string? GraphicsMemory { get; }

    public string? ScreenWidth { get; }

    public string? ScreenHeight { get; }

    public string? SystemMemory { get; }

    public string? DeviceOperatingSystem { get; }

    public string? GraphicsShaderLevel { get; }

    public string[] ExternalServiceNames => [.. _externalServiceNames];

    public ClientPipelineOptions WithExternalService(string serviceName)
    {
        _externalServiceNames.Add(serviceName);
        return this;
    }

    public ClientPipelineOptions WithCountryCode(string countryCode)
    {
        DeviceCountryCode = countryCode;
        return this;
    }

    public ClientPipelineOptions WithConnectionType(string connectionType)
    {
        ConnectionType = connectionType;
        return this;
    }

    public ClientPipelineOptions WithAdvertisingIdentifier(string advertisingIdentifier)
    {
        AdvertisingIdentifier = advertisingIdentifier;
        return this;
    }

    public ClientPipelineOptions WithAckIncomingPeriod(uint period)
    {
        AckIncomingCommandPeriod = period;
        return this;
    }

    public Stream GetGZipDecompressStream(Stream compressed) => new GZipStream(compressed, CompressionMode.Decompress);

    private static void CheckText(string value, string name)
    {
        if (string.IsNullOrEmpty(value))
            throw new ArgumentException("Value may not be null or empty string", name);
    }

    private static string ToText(int value) => value.ToString(CultureInfo.InvariantCulture);
}
