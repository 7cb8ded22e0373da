namespace Korvane.Sdk.ModelFramework;

/// <summary>Marks a message that is published to a message broker, such as a line of guild chat.</summary>
public interface ISharedMessage;
