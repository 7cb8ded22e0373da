namespace Korvane.Sdk.ModelFramework;

public delegate void SharedCommandExecutedDelegate(Guid senderId, ISharedCommand sharedCommand);
