namespace Ashmere.Tests;

using System.Text;
using Korvane.Sdk.ModelFramework.Migration;
using Korvane.Sdk.Serializers;
using Vexo.Sdk;

/// <summary>
/// What players share as a version would have stored it in which one field of each model had another name, and the migration
/// that knows both. The models' own migrations come after it.
/// </summary>
public sealed class FormerModel : SharedModel, IModelMigration<FormerModel>
{
    private static readonly JsonSerializer s_serializer = new();

    private static readonly (Type Model, string Field, string Former)[] s_renamed =
    [
        (typeof(SharedRegionModel), "\"Safehouses\":", "\"Houses\":"),
        (typeof(GuildModel), "\"Members\":", "\"Fellows\":"),
        (typeof(QuestBoardModel), "\"CurrentTasks\":", "\"Squares\":"),
    ];

    public Version[] MigratesFrom => [new(0, 0, 0)];

    public Version MigratesTo => new(1, 0, 0);

    /// <summary>Turns a stored model back.</summary>
    public static byte[] Make(byte[] model)
    {
        var type = s_serializer.ExtractType(model);
        return Array.Find(s_renamed, renamed => renamed.Model == type) is (not null, var field, var former)
            ? Rename(model, field, former, typeof(FormerModel)) : model;
    }

    public byte[] Migrate(byte[] data, IModelMigrationContext context)
    {
        var json = Encoding.UTF8.GetString(data);
        var (model, field, former) = Array.Find(s_renamed, renamed => json.Contains(renamed.Former));
        return DeviceMigrations.Open(Rename(data, former, field, model));
    }

    private static byte[] Rename(byte[] model, string from, string to, Type type) =>
        s_serializer.Pack(type, Encoding.UTF8.GetBytes(Encoding.UTF8.GetString(s_serializer.ExtractPayload(model)).Replace(from, to)));
}
