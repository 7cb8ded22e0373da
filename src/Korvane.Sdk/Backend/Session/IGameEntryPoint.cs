/*
 * Starts a game session from the first generation's concrete context class.
 */
namespace Vexo.Sdk;

public interface IGameEntryPoint
{
    IGameSession CreateSession(CreateSessionContext context);
}
