using Ashmere.Model.Content;
using Ashmere.Model.Content.Data;

namespace Ashmere.Content;

/// <summary>The game data that this version brings along, read without a session.</summary>
public static class PackagedGameData
{
    public static Ged Read(string folder)
    {
        var reader = new FlatBuffersDeserializer();
        foreach (string part in (string[])["Main", "Shop", "Quests", "Tutorial"])
            reader.WithPayload(File.ReadAllBytes(Path.Combine(folder, "BinaryMultipartGameData" + part)), part);
        Ged data = reader.Deserialize<Ged>();
        data.Initialize();
        return data;
    }
}
