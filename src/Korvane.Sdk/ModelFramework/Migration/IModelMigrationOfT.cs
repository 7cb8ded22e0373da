namespace Korvane.Sdk.ModelFramework.Migration;

/// <summary>A migration of the model type <typeparamref name="T"/>. It needs a parameterless constructor.</summary>
public interface IModelMigration<T> : IModelMigration;
