namespace Vexo.Sdk;

/// <summary>Marks an optional ability of a game session that its host can ask for.</summary>
public interface IFeature;
