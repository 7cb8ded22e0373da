/*
 * Adds creation from ICreateSessionContext; implementers still provide the inherited overload.
 */
namespace Vexo.Sdk;

public interface IGameEntryPoint2 : IGameEntryPoint
{
    IGameSession CreateSession(ICreateSessionContext context);
}
