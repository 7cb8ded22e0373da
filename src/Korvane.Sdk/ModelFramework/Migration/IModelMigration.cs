namespace Korvane.Sdk.ModelFramework.Migration;

/// <summary>One step that turns a model's stored data into a newer version's form.</summary>
public interface IModelMigration
{
    Version[] MigratesFrom { get; }

    Version MigratesTo { get; }

    /// <summary>Turns the model's typed JSON into the form of <see cref="MigratesTo"/>.</summary>
    byte[] Migrate(byte[] data, IModelMigrationContext context);
}
