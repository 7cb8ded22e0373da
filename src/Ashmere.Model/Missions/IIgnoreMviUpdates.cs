namespace Ashmere.Model;

/// <summary>Marks a frequent command after which no screen needs to look at the model again.</summary>
public interface IIgnoreMviUpdates;
