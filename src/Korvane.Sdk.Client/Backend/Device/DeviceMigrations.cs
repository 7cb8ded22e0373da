namespace Korvane.Sdk.ModelFramework;

using System.Reflection;
using Korvane.Sdk.ModelFramework.Migration;
using Korvane.Sdk.Serializers;

/// <summary>Brings models that this device stored to today's form, as the backend does with its own.</summary>
internal static class DeviceMigrations
{
    private static readonly string s_unmarked = new ModelEnvelope().ModelVersion;
    private static readonly ModelMigrationContext s_context = new(new JsonSerializer(), new ClientLoggingService(nameof(DeviceMigrations)));

    /// <summary>
    /// Whether a newer game stored it: this one knows all classes and versions before its own. It would read only a part, and
    /// its next save would drop the rest. Fails when the envelope can't be read.
    /// </summary>
    public static bool IsNewer(byte[] stored)
    {
        var envelope = ModelEnvelope.Load(stored, null);
        var version = ModelMigrationService.StringToVersion(envelope.ModelVersion);
        return !envelope.IsLegacyData
            && (envelope.ModelType is not { } type || (envelope.ModelVersion != s_unmarked && !ModelMigrationService.Knows(type, version)));
    }

    /// <summary>The envelope as the game reads it.</summary>
    public static byte[] Apply(byte[] stored)
    {
        if (stored.Length == 0)
            return stored;

        var envelope = ModelEnvelope.Load(stored, null);
        if ((envelope.ModelType ??= s_context.Serializer.ExtractType(envelope.Payload)) is not { } type)
            return stored;

        if (envelope.ModelVersion == s_unmarked && type.GetCustomAttribute<UnmarkedVersionAttribute>() is { } form)
            envelope.ModelVersion = form.Version;

        return new ModelMigrationService(s_context).WithModel(type).MigrateIfNeeded(envelope) ? envelope.Save() : stored;
    }

    /// <summary>The model in today's form, without its envelope.</summary>
    public static byte[] Open(byte[] stored) => ModelEnvelope.Load(Apply(stored), null).Payload;

    /// <summary>The reverse of <see cref="Open"/>: the version goes with the model, so that a later game knows what to migrate.</summary>
    public static byte[] Wrap(byte[] model)
    {
        var type = s_context.Serializer.ExtractType(model)!;
        return ModelEnvelope.Save(type, ModelMigrationService.GetCurrentModelVersion(type, null).ToString(), model);
    }
}
