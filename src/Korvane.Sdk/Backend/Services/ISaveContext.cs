namespace Vexo.Sdk;

/// <summary>Where a game session's models are written. A save that fails throws.</summary>
public interface ISaveContext
{
    ILoggingService LoggingService { get; }

    /// <summary>Stores the primary model.</summary>
    void SaveModel(byte[] data);

    void SaveModel(string id, byte[] data);
}
