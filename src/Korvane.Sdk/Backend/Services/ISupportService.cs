/*
 * Reports a support action's progress under the id from ISupportContext.ActionId.
 */
namespace Vexo.Sdk;

public interface ISupportService
{
    void Received(Guid actionId);

    void Consumed(Guid actionId);

    void Failed(Guid actionId, Exception exception);
}
