/*
 * What a migration may use besides the data itself.
 */
namespace Korvane.Sdk.ModelFramework.Migration;

using Korvane.Sdk.Serializers;
using Vexo.Sdk;

public interface IModelMigrationContext
{
    ILoggingService LoggingService { get; }

    ISerializer Serializer { get; }
}
