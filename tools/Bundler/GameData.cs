namespace Bundler;

using Ashmere.Model;
using Ashmere.Model.Content;
using Ashmere.Model.Content.Data;
using Korvane.Sdk.Serializers;

/// <summary>Reads compiled tables the way the game does.</summary>
internal static class GameData
{
    public static Ged Load(Dictionary<string, byte[]> files)
    {
        var reader = new FlatBuffersDeserializer();
        foreach (var (path, content) in files.Where(file => file.Key.StartsWith("BinaryMultipartGameData")))
            reader.WithPayload(content, path);
        var ged = reader.Deserialize<Ged>();
        ged.Initialize();
        return ged;
    }

    /// <summary>The milestones of a season's pass, which are the same in all of them.</summary>
    public static List<BattlePassMilestone> LoadLights(Dictionary<string, byte[]> files) =>
        new JsonSerializer().DeserializeList<BattlePassConfig>(files[nameof(BattlePassConfig)])[0].Milestones!;
}
