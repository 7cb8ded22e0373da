namespace Korvane.Engine;

using System.Text.Json;
using System.Text.Json.Serialization;

/// <summary>Names and their texts in a file. How to write them is found out at build time: at the start it takes a while.</summary>
[JsonSerializable(typeof(Dictionary<string, string>))]
internal sealed partial class NamedTexts : JsonSerializerContext
{
    /// <summary>
    /// None, with an error in the log, when the file is damaged: the game starts without them. One that is there but can't be read now
    /// throws, or the next change would write over it.
    /// </summary>
    public static Dictionary<string, string> Read(string path, EngineLog log)
    {
        try
        {
            return Load(path);
        }
        catch (JsonException error)
        {
            log.Error($"{Path.GetFileName(path)} can't be read and starts anew: {error.Message}");
            return [];
        }
    }

    /// <summary>A damaged file is set aside only here: whoever just looks, changes nothing.</summary>
    public static void Write(string path, Dictionary<string, string> texts)
    {
        if (IsDamaged(path))
            SafeFile.SetAside(path);
        SafeFile.Write(path, JsonSerializer.SerializeToUtf8Bytes(texts, Default.DictionaryStringString));
    }

    private static bool IsDamaged(string path)
    {
        try
        {
            Load(path);
            return false;
        }
        catch (Exception error) when (error is IOException or JsonException or UnauthorizedAccessException)
        {
            return error is JsonException;
        }
    }

    private static Dictionary<string, string> Load(string path) =>
        SafeFile.Exists(path) ? JsonSerializer.Deserialize(File.ReadAllBytes(path), Default.DictionaryStringString) ?? [] : [];
}
