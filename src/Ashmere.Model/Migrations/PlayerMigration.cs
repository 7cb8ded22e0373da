namespace Ashmere.Model.Migrations;

using System.Text;
using Korvane.Sdk.ModelFramework.Migration;
using Korvane.Sdk.Serializers;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using JsonSerializer = Korvane.Sdk.Serializers.JsonSerializer;

/// <summary>
/// Turns a stored player of one version into the next one's form. It works on the JSON and uses no class of the game, for
/// these change later. A property that is missing or null counts as empty; one of another kind stops the loading.
/// </summary>
public abstract class PlayerMigration(string to, params string[] from) : IModelMigration<PlayerModel>
{
    public Version[] MigratesFrom { get; } = [.. from.Select(Version.Parse)];

    public Version MigratesTo { get; } = Version.Parse(to);

    public byte[] Migrate(byte[] data, IModelMigrationContext context)
    {
        var serializer = (JsonSerializer)context.Serializer;
        using var reader = new JsonTextReader(new StringReader(Encoding.UTF8.GetString(serializer.ExtractPayload(data))))
        {
            DateParseHandling = DateParseHandling.None, // A name that looks like a date stays a name.
            MaxDepth = null,
        };
        var player = JObject.Load(reader);
        return Edit(player, context.LoggingService)
            ? serializer.Pack(typeof(PlayerModel), Encoding.UTF8.GetBytes(player.ToString(Formatting.None)))
            : data;
    }

    /// <returns>False when the data stays as it was.</returns>
    protected abstract bool Edit(JObject player, Vexo.Sdk.ILoggingService log);

    protected static T? Get<T>(JObject parent, string name) where T : JContainer =>
        parent[name] is null or { Type: JTokenType.Null } ? null : (T)parent[name]!;

    protected static JObject GetOrAdd(JObject parent, string name)
    {
        if (Get<JObject>(parent, name) is { } found)
            return found;
        var added = new JObject();
        parent[name] = added;
        return added;
    }

    protected static string ReadText(JToken? value) => (string?)value ?? "";

    protected static ushort GetLevel(JObject player) => (ushort?)player["Level"] ?? 0;

    protected static void PassCheckpoint(JObject player, string name, int count, JToken time)
    {
        var checkpoints = GetOrAdd(player, "Checkpoints");
        GetOrAdd(checkpoints, "Checkpoints")[name] = count;
        GetOrAdd(checkpoints, "CheckpointTimeStamps")[name] = time;
    }
}
