namespace Korvane.Engine;

using System.Text.Json;
using System.Text.Json.Serialization;

/// <summary>Names and their texts in a file. How to write them is found out at build time: at the start it takes a while.</summary>
[JsonSerializable(typeof(Dictionary<string, string>))]
internal sealed partial class NamedTexts : JsonSerializerContext
{
    /// <summary>None, with an error in the log, when the file can't be read: the game starts without them. A damaged one is set aside.</summary>
    public static Dictionary<string, string> Read(string path, EngineLog log)
    {
        try
        {
            if (File.Exists(path))
                return JsonSerializer.Deserialize(File.ReadAllBytes(path), Default.DictionaryStringString) ?? [];
        }
        catch (Exception error) when (error is IOException or JsonException or UnauthorizedAccessException)
        {
            log.Error($"{Path.GetFileName(path)} can't be read and starts anew: {error.Message}");
            if (error is JsonException)
                SafeFile.SetAside(path);
        }

        return [];
    }

    public static void Write(string path, Dictionary<string, string> texts) =>
        SafeFile.Write(path, JsonSerializer.SerializeToUtf8Bytes(texts, Default.DictionaryStringString));
}
