/*
 * Hands out loaded content by the transaction id that IGameSession.ConsumeContent receives.
 */
namespace Vexo.Sdk;

public interface IContentService
{
    byte[] GetContent(Guid transactionId);
}
