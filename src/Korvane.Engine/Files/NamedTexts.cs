namespace Korvane.Engine;

using System.Text.Json;
using System.Text.Json.Serialization;

/// <summary>Names and their texts in a file. How to write them is found out at build time: at the start it takes a while.</summary>
[JsonSerializable(typeof(Dictionary<string, string>))]
internal sealed partial class NamedTexts : JsonSerializerContext
{
    /// <summary>None, with an error in the log, when the file can't be read: the game starts without them.</summary>
    public static Dictionary<string, string> Read(string path, EngineLog log)
    {
        try
        {
            return Load(path);
        }
        catch (Exception error) when (error is IOException or JsonException or UnauthorizedAccessException)
        {
            log.Error($"{Path.GetFileName(path)} can't be read and starts anew: {error.Message}");
            return [];
        }
    }

    /// <summary>A file that can't be read is set aside only here: whoever just looks, changes nothing.</summary>
    public static void Write(string path, Dictionary<string, string> texts)
    {
        try
        {
            Load(path);
        }
        catch (Exception error) when (error is IOException or JsonException or UnauthorizedAccessException)
        {
            SafeFile.SetAside(path);
        }

        SafeFile.Write(path, JsonSerializer.SerializeToUtf8Bytes(texts, Default.DictionaryStringString));
    }

    private static Dictionary<string, string> Load(string path) =>
        File.Exists(path) ? JsonSerializer.Deserialize(File.ReadAllBytes(path), Default.DictionaryStringString) ?? [] : [];
}
