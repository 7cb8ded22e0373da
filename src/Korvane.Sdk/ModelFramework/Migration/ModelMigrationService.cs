/*
 * Upgrades a stored envelope by walking its type's MigrationChain from the stored version to the
 * newest one. Model types are named first through WithModel or WithSharedModel; envelopes of other
 * types are left alone. Chains are built on first use, either by Initialize or by one of the
 * static version queries, and then kept for the whole process. MigrateIfNeeded calls Initialize
 * itself, so an earlier call only moves the scan and its errors forward.
 */
namespace Korvane.Sdk.ModelFramework.Migration;

using System.Globalization;
using System.Text.RegularExpressions;
using Vexo.Sdk;

/// <summary>Brings stored models to the current data version, one migration after another.</summary>
public sealed partial class ModelMigrationService : IModelMigrationService
{
    /// <summary>Shared by all sessions of the process, so every access holds its lock.</summary>
    private static readonly Dictionary<Type, MigrationChain> s_chains = [];

    private readonly List<Type> _supportedModelTypes = [];
    private bool _initialized;

    public ModelMigrationService(IModelMigrationContext modelMigrationContext)
    {
        ArgumentNullException.ThrowIfNull(modelMigrationContext);
        ModelMigrationContext = modelMigrationContext;
    }

    public IModelMigrationContext ModelMigrationContext { get; }

    /// <summary>The data version in which models of the type are written.</summary>
    public static Version GetCurrentModelVersion(Type type, ILoggingService? log) => GetChain(type, log).Current;

    /// <summary>Whether the version is the current one of the type, or one from which migrations start.</summary>
    public static bool Knows(Type type, Version version) => GetChain(type, null) is var chain && (version == chain.Current || chain.KnownVersions.Contains(version));

    /// <summary>Reads two or three numbers and ignores what follows them.</summary>
    public static Version StringToVersion(string versionString)
    {
        var match = VersionPattern().Match(versionString);
        if (!match.Success)
            throw new InvalidOperationException(
                $"Model migration service received invalid version '{versionString}'");
        return new Version(Part(1), Part(2), match.Groups[3].Success ? Part(3) : 0);

        // Digits that exceed an int match the pattern but throw an OverflowException here.
        int Part(int group) => int.Parse(match.Groups[group].ValueSpan, CultureInfo.InvariantCulture);
    }

    public static string GetPrintableDataVersionList(Type type)
    {
        // GetChain's log message calls this, possibly with the lock held; the same thread may take
        // it again. A type whose chain isn't built yet gives an empty string.
        lock (s_chains)
            return s_chains.TryGetValue(type, out var chain) ? string.Join(", ", chain.KnownVersions) : "";
    }

    public ModelMigrationService WithModel<T>() => WithModel(typeof(T));

    public ModelMigrationService WithModel(Type type)
    {
        _supportedModelTypes.Add(type);
        return this;
    }

    public ModelMigrationService WithSharedModel<T>() => WithModel<T>();

    /// <summary>Finds and checks the migrations of every supported model type.</summary>
    public void Initialize()
    {
        if (_initialized)
            return;
        foreach (var type in _supportedModelTypes)
            GetChain(type, ModelMigrationContext.LoggingService);
        // Set last, so that a chain that failed to build is tried again on the next call.
        _initialized = true;
    }

    /// <summary>Changes the envelope only when every step up to the current version succeeded.</summary>
    public bool MigrateIfNeeded(ModelEnvelope envelope)
    {
        var log = ModelMigrationContext.LoggingService;
        if (ModelMigrationContext.Serializer == null)
            throw new InvalidOperationException(
                "Serializer in ModelMigrationContext must be assigned before attempting any migrations.");
        if (envelope.ModelType is not { } type)
            throw new InvalidOperationException("ModelEnvelope.ModelType is null");
        // Comes before the version is parsed, so data of an unlisted type passes whatever its
        // version says.
        if (!_supportedModelTypes.Contains(type))
        {
            log.Trace(() => $"Game does not define model type {type.FullName} as migratable - ignoring");
            return false;
        }

        Initialize();
        var chain = GetChain(type, log);
        var version = StringToVersion(envelope.ModelVersion);
        // Migrations only lead upward, so newer data can't be brought back to a version this
        // program knows.
        if (version > chain.Current)
            throw new InvalidOperationException(
                $"Trying to migrate {envelope} yet newest known version is {chain.Current}");

        log.Trace(() => $"Checking for migrations for data {envelope}. Current version {chain.Current}");
        // Without migrations Current is 0.0.0, so an envelope that still has the default version
        // ends here unchanged.
        if (version == chain.Current)
        {
            log.Trace(() => "Up to date");
            return false;
        }

        if (chain.IsEmpty)
            throw new InvalidOperationException($"No migrations for type {type.FullName} defined");
        // A version between two known ones is refused too. Data at 0.0.0 gets past only if a
        // migration starts there.
        if (!chain.KnownVersions.Contains(version))
            throw new InvalidOperationException(
                $"Incoming data has type {type.FullName} and version {envelope.ModelVersion} which is outside defined "
                + $"migration path. Known data versions for the type are: {GetPrintableDataVersionList(type)}");

        envelope.Payload = Migrate(envelope, version, chain);
        envelope.ModelVersion = chain.Current.ToString();
        return true;
    }

    /// <summary>
    /// The logger matters only to the call that builds the chain. The scan runs under the lock, so
    /// two sessions can't build the same chain twice. If it throws, nothing is stored and the next
    /// call scans again.
    /// </summary>
    private static MigrationChain GetChain(Type type, ILoggingService? log)
    {
        lock (s_chains)
        {
            if (!s_chains.TryGetValue(type, out var chain))
            {
                s_chains.Add(type, chain = new MigrationChain(type, log));
                log?.Info(() => $"Latest version of {type.FullName} is {chain.Current}, "
                    + $"all known versions are: {GetPrintableDataVersionList(type)}");
            }

            return chain;
        }
    }

    private byte[] Migrate(ModelEnvelope envelope, Version version, MigrationChain chain)
    {
        var payload = envelope.Payload;
        // With steps 1.0.0 to 1.1.0 and 1.1.0 to 2.0.0, data at 1.0.0 passes through both. Each
        // target is newer than its source and none exceeds Current, so the loop ends there or at a
        // gap.
        while (version != chain.Current)
        {
            // A known version can still lack a next step, when it is a target from which no
            // migration starts.
            var migration = chain.FindFrom(version)
                ?? throw new InvalidOperationException(
                    $"The current model version is {chain.Current} but there are migrations only up to {version}.");
            ModelMigrationContext.LoggingService.Debug(
                () => $"Migrating from {envelope.ModelVersion} to {migration.MigratesTo} "
                    + $"using {migration.GetType().FullName}");
            payload = migration.Migrate(payload, ModelMigrationContext);
            version = migration.MigratesTo;
        }

        return payload;
    }

    /// <summary>
    /// Anchored only at the start: "v1.2" and "1" fail, while text after the numbers is allowed.
    /// </summary>
    [GeneratedRegex(@"^([0-9]+)\.([0-9]+)(?:\.([0-9]+))?")]
    private static partial Regex VersionPattern();
}
