namespace Korvane.Sdk.Logging;

/// <summary>Builds the text of a log entry. It runs only when somebody will read the entry.</summary>
public delegate string LogEntryFactoryDelegate();
