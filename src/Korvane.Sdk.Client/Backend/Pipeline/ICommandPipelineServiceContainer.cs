/*
 * Gives read-only access to the session's managers, either of which may be null.
 */
namespace Korvane.Sdk.ModelFramework;

public interface ICommandPipelineServiceContainer
{
    IModelManager? ModelManager { get; }

    IContentManager? ContentManager { get; }
}
