namespace Vexo.Sdk;

public interface IStorageService
{
    /// <summary>The stored bytes of a model, or none when it was never stored or can't be read any more.</summary>
    byte[] LoadModel(string id);

    /// <summary>The checksum of the stored bytes, or null when there is nothing to offer.</summary>
    byte[]? GetModelChecksum(string id);
}
