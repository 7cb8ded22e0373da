namespace Korvane.Sdk.ModelFramework;

/// <summary>A command that reaches the player's models only through the backend, by way of the inbox.</summary>
public class TrustedCommand : ModelCommand;
