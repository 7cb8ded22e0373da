namespace Korvane.Sdk.ModelFramework.Migration;

public interface IModelMigrationService
{
    /// <summary>Brings an envelope to the current data version. True when it changed.</summary>
    bool MigrateIfNeeded(ModelEnvelope envelope);

    IModelMigrationContext ModelMigrationContext { get; }
}
