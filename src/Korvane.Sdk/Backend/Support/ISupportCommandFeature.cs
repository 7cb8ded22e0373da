/*
 * Runs a support command, which the implementer fetches from the given context.
 */
namespace Vexo.Sdk;

public interface ISupportCommandFeature : IFeature
{
    void ExecuteSupportCommand(ISupportContext context);
}
