namespace Vexo.Sdk;

/// <summary>The copies of shared models that a session holds, kept current by shared commands.</summary>
public interface ISharedModelManager
{
    void LoadModel(Guid id, byte[] data);

    /// <summary>Whether the player may hold the model. A refused model is unloaded.</summary>
    bool Authorize(Guid id, ICommandExecutionContext context);

    void ExecuteCommand(Guid brokerId, Guid senderId, byte[] data, ICommandExecutionContext context);

    /// <summary>The model's present state as typed JSON.</summary>
    byte[] GetData(Guid id);

    T GetModel<T>(Guid id);

    void UnloadModel(Guid id);
}
