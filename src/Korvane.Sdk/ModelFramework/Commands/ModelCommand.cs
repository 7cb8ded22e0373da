namespace Korvane.Sdk.ModelFramework;

/// <summary>
/// Base of every change to a player's models. The public fields are the request that travels to the backend.
/// They are written after the command ran, so executing a command never changes them.
/// </summary>
public class ModelCommand : IModelCommand
{
    /// <summary>Overridden by commands that have to wait for something.</summary>
    public virtual Task ExecuteAsync(ModelCommandContext context)
    {
        Execute(context);
        return Task.CompletedTask;
    }

    public virtual void Execute(ModelCommandContext context)
    {
    }
}
