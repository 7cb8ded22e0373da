namespace Vexo.Sdk;

public interface ISharedModelService
{
    /// <summary>Asks for a shared command to be executed on the shared model.</summary>
    void Execute(Guid id, Guid senderId, byte[] payload);

    void CreateSharedModel(byte[] data);

    void LoadSharedModel(Guid id);

    void UnloadSharedModel(Guid id);
}
