/*
 * Holds the logger and serializer exactly as passed in; MigrateIfNeeded is where a null serializer
 * is rejected.
 */
namespace Korvane.Sdk.ModelFramework.Migration;

using Korvane.Sdk.Serializers;
using Vexo.Sdk;

public sealed class ModelMigrationContext(ISerializer serializer, ILoggingService loggingService) : IModelMigrationContext
{
    public ILoggingService LoggingService { get; } = loggingService;

    public ISerializer Serializer { get; } = serializer;
}
