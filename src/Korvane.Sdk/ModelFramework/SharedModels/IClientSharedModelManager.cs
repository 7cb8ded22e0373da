namespace Korvane.Sdk.ModelFramework;

using Vexo.Sdk;

public interface IClientSharedModelManager : ISharedModelManager2
{
    /// <summary>The listener hears every command applied to the model, until the model is unloaded.</summary>
    void RegisterOnSharedCommandExecuted(SharedModel sharedModel, SharedCommandExecutedDelegate onExecuted);

    void UnregisterOnSharedCommandExecuted(SharedModel sharedModel, SharedCommandExecutedDelegate onExecuted);

    bool IsLoaded(Guid id);
}
