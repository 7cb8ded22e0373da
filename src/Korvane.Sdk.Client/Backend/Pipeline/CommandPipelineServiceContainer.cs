namespace Korvane.Sdk.ModelFramework;

/// <summary>The managers of the running game session; both are missing before there is one.</summary>
public sealed class CommandPipelineServiceContainer : ICommandPipelineServiceContainer
{
    public IModelManager? ModelManager { get; set; }

    public IContentManager? ContentManager { get; set; }
}
