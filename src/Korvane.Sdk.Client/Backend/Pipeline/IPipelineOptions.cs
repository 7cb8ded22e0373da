namespace Korvane.Sdk.ModelFramework;

using Korvane.Sdk.Serializers;

/// <summary>Where the backend is and what it is told about the device. Null texts are sent as empty ones.</summary>
public interface IPipelineOptions
{
    string ServerEndpoint { get; }

    uint ServerPort { get; }

    string ServerLocalPath { get; }

    string GameCode { get; }

    string GameVersion { get; }

    string? ClientVersion { get; }

    string? DeviceModel { get; }

    string? DeviceLanguage { get; }

    string? DeviceCountryCode { get; }

    string? GraphicsDeviceName { get; }

    string? GraphicsMemory { get; }

    string? ScreenWidth { get; }

    string? ScreenHeight { get; }

    string? SystemMemory { get; }

    string? ConnectionType { get; }

    string? DeviceOperatingSystem { get; }

    string? AdvertisingIdentifier { get; }

    /// <summary>The outside services whose tokens the session should bring.</summary>
    string[] ExternalServiceNames { get; }

    string? GraphicsShaderLevel { get; }

    ISerializer Serializer { get; }

    Stream GetGZipDecompressStream(Stream compressed);

    /// <summary>After how many of the backend's messages one receipt is sent; 0 sends none.</summary>
    uint? AckIncomingCommandPeriod { get; }
}
