namespace Korvane.Sdk.ModelFramework;

/// <summary>Takes one whole received message.</summary>
public delegate void PipelineTransportDataDelegate(byte[] data);
