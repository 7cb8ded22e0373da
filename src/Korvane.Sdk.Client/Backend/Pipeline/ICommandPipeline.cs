namespace Korvane.Sdk.ModelFramework;

public interface ICommandPipeline
{
    void SaveModels();

    /// <summary>Milliseconds without a word from the backend.</summary>
    long TimeSinceLastMessage { get; }
}
