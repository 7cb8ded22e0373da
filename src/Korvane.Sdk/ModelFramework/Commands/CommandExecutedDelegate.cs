/*
 * Describes a handler that gets a command as its interface and must test for the concrete type
 * itself.
 */
namespace Korvane.Sdk.ModelFramework;

public delegate void CommandExecutedDelegate(IModelCommand command);
