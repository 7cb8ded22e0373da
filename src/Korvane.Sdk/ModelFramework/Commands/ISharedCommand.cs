namespace Korvane.Sdk.ModelFramework;

/// <summary>A change to a shared model, executed on the backend and on every client that holds the model.</summary>
public interface ISharedCommand
{
    void Execute(SharedCommandContext context);
}
