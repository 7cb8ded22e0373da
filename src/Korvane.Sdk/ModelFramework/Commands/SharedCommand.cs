/*
 * A subclass supplies Execute, which acts through the SharedCommandContext passed to it.
 */
namespace Korvane.Sdk.ModelFramework;

public abstract class SharedCommand : ISharedCommand
{
    public abstract void Execute(SharedCommandContext context);
}
