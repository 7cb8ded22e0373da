namespace Korvane.Sdk.ModelFramework;

/// <summary>Marks a type that may travel as typed JSON though it is neither model nor command.</summary>
public interface IVexoSerializable;
