namespace Bundler;

using Ashmere.Model.Content;
using Ashmere.Model.Content.Data;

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
}
