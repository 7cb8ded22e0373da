/*
 * Adds no members to IGameSession, so only the type differs.
 */
namespace Vexo.Sdk;

public interface IGameSession2 : IGameSession;
