/*
 * Lets a command run directly or awaited; ModelCommand's ExecuteAsync calls Execute, so overriding
 * Execute serves both.
 */
namespace Korvane.Sdk.ModelFramework;

public interface IModelCommand
{
    Task ExecuteAsync(ModelCommandContext context);

    void Execute(ModelCommandContext context);
}
