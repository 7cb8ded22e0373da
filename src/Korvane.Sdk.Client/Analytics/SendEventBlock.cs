namespace Korvane.Sdk.Analytics.Client;

/// <summary>A telemetry file that is ready to be sent, with its packages in order.</summary>
internal sealed record SendEventBlock(string FileName, List<byte[]> ContentsToSend);
