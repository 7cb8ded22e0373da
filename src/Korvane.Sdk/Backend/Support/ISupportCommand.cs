namespace Vexo.Sdk;

/// <summary>Marks a command that the customer-support tools issue.</summary>
public interface ISupportCommand;
