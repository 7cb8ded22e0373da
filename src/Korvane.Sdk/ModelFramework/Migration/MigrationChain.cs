/*
 * Finds the migrations of one model type by reflection and indexes them by the version they start
 * from. The constructor creates each one to read its versions and throws on a conflict, so a
 * finished chain has passed the checks. Callers then walk it with FindFrom, taking each target as
 * the next source, until they reach Current.
 */
namespace Korvane.Sdk.ModelFramework.Migration;

using Vexo.Sdk;

/// <summary>All migrations of one model type, checked to lead from older to newer versions without doubt.</summary>
internal sealed class MigrationChain
{
    private readonly Dictionary<Version, Type> _migrationsByVersion = [];

    public MigrationChain(Type modelType, ILoggingService? log)
    {
        log?.Info(() => $"Scanning migration classes for {modelType.FullName}");
        // Closed over the exact type, so migrations of a base or derived model don't match. Only
        // the model's own assembly is searched.
        var marker = typeof(IModelMigration<>).MakeGenericType(modelType);
        foreach (var type in modelType.Assembly.GetTypes())
            if (type is { IsClass: true, IsAbstract: false } && marker.IsAssignableFrom(type))
                Add(type, modelType, log);
    }

    /// <summary>The newest version that any migration produces.</summary>
    public Version Current { get; private set; } = new(0, 0, 0);

    /// <summary>Every version that a migration names, oldest first.</summary>
    public SortedSet<Version> KnownVersions { get; } = [];

    public bool IsEmpty => _migrationsByVersion.Count == 0;

    /// <summary>
    /// Null also for a version that is only a target. With steps 1.0.0 to 1.1.0 and 1.2.0 to 1.3.0,
    /// nothing starts from 1.1.0.
    /// </summary>
    public IModelMigration? FindFrom(Version version) =>
        _migrationsByVersion.TryGetValue(version, out var type) ? Create(type) : null;

    private static IModelMigration Create(Type type) => (IModelMigration)Activator.CreateInstance(type)!;

    private void Add(Type type, Type modelType, ILoggingService? log)
    {
        var migration = Create(type);
        var target = migration.MigratesTo;
        foreach (var source in migration.MigratesFrom)
        {
            // Also catches a version listed twice by the same migration.
            if (_migrationsByVersion.ContainsKey(source))
                throw new InvalidOperationException($"Multiple migrations define migration from {source}");
            if (target is null)
                throw new InvalidOperationException(
                    $"Migration {type.FullName} does not define target version (MigratesTo)");
            if (source == target)
                throw new InvalidOperationException(
                    $"Migration {type.FullName} defines version {source} as both source and target");
            // Strictly rising versions guarantee that a walk along the chain ends.
            if (source > target)
                throw new InvalidOperationException(
                    $"Migration {type.FullName} defines migration from {source} to {target}. "
                    + "Migrations must always result in newer version.");
            KnownVersions.Add(target);
            KnownVersions.Add(source);
            _migrationsByVersion.Add(source, type);
        }

        log?.Info(() => $"Found migration {type.FullName} for {modelType.FullName} "
            + $"from ({string.Join<Version>(", ", migration.MigratesFrom)}) to {target}");
        // Reflection promises no version order, so the highest target is kept.
        if (target > Current)
            Current = target;
    }
}
