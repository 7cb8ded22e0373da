/*
 * Adds loading by description beside the inherited overload taking id and bytes.
 */
namespace Vexo.Sdk;

public interface IGameSession3 : IGameSession2
{
    ILoadModelResult LoadModel(ILoadModelDescription description);
}
