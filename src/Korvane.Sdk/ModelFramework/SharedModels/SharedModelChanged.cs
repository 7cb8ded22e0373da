namespace Korvane.Sdk.ModelFramework;

public delegate void SharedModelChanged(string id, byte[] data);
