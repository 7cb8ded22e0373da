/*
 * Migrates a saved diary from 1.0.0 to 2.0.0 by renaming keys in its JSON text.
 */
namespace Korvane.Sdk.Client.Tests.Backend.Fixtures;

using System.Text;
using Korvane.Sdk.ModelFramework.Migration;
using Korvane.Sdk.Serializers;

public sealed class PagesBecomeLines : IModelMigration<Diary>
{
    public Version[] MigratesFrom { get; } = [new(1, 0, 0)];

    public Version MigratesTo { get; } = new(2, 0, 0);

    public byte[] Migrate(byte[] data, IModelMigrationContext context)
    {
        var json = Encoding.UTF8.GetString(context.Serializer.ExtractPayload(data));
        // The order matters: "Lines" must make room first. Renaming "Pages" before it would turn
        // both keys into "Former".
        return new JsonSerializer().Pack(typeof(Diary), Encoding.UTF8.GetBytes(json.Replace("\"Lines\"", "\"Former\"").Replace("\"Pages\"", "\"Lines\"")));
    }
}
