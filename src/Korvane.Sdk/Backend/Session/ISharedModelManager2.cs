/*
 * Adds a load that knows the data's sequence number and returns bytes.
 */
namespace Vexo.Sdk;

public interface ISharedModelManager2 : ISharedModelManager
{
    ILoadSharedModelResult LoadModel(ILoadSharedModelDescription description);
}
