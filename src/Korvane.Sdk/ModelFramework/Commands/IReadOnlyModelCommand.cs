namespace Korvane.Sdk.ModelFramework;

/// <summary>Marks a command that changes no persistent model, so that the models need no saving after it.</summary>
public interface IReadOnlyModelCommand;
