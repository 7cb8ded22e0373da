namespace Vexo.Sdk;

public interface IStorageService
{
    /// <summary>The stored bytes of a model, or null when there are none.</summary>
    byte[]? LoadModel(string id);

    byte[]? GetModelChecksum(string id);
}
