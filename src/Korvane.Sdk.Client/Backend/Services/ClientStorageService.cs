namespace Korvane.Sdk.ModelFramework;

using System.Security.Cryptography;
using System.Text;
using Korvane.Engine;
using Korvane.Sdk.Logging;
using Vexo.Sdk;

/// <summary>
/// Keeps models as files on this device; in offline use they are all that the player has. So only a missing file counts
/// as "no model": one that can't be read is an error, and nothing is written over it. Models that are saved together
/// appear together, even when the game ends in the middle.
/// </summary>
public sealed class ClientStorageService(ILoggingService loggingService, bool enableModelCaching) : ISaveContext, IStorageService
{
    private const string Unfinished = ".new";

    private static readonly ILog s_log = LogManager.GetLogger<ClientStorageService>();

    public ILoggingService LoggingService { get; } = loggingService;

    /// <summary>Lists the files of a save that is complete but not yet in place.</summary>
    private static string FinishedSavePath => Path.Combine(Folder, "Model.finished");

    private static string Folder => World.Current.Use<Folders>().Persistent;

    public static string GetModelPath(string? id) => Folders.PathBelow(Folder, $"Model{id}.txt");

    /// <summary>Forgets the primary model.</summary>
    public static void ClearClientStorage() => File.Delete(GetModelPath(""));

    public void SaveModel(byte[] data) => SaveModel("", data);

    public void SaveModel(string id, byte[] data) => SaveModels([new(id, data)]);

    public void SaveModels(IReadOnlyList<KeyValuePair<string, byte[]>> models)
    {
        try
        {
            PutFinishedSaveInPlace();
            var paths = models.Select(model => GetModelPath(model.Key)).ToList();
            for (var i = 0; i < models.Count; i++)
            {
                var path = paths[i];
                s_log.Trace(() => $"SaveModel {path}");
                SafeFile.Write(path + Unfinished, models[i].Value);
            }

            SafeFile.Write(FinishedSavePath, Encoding.UTF8.GetBytes(string.Join('\n', paths.Select(Path.GetFileName))));
            PutFinishedSaveInPlace();
        }
        catch (Exception error)
        {
            s_log.Error(() => $"Failed to save {string.Join(", ", models.Select(model => Describe(model.Key)))} : {error}");
            throw;
        }
    }

    /// <summary>The model's bytes; none when it was never saved.</summary>
    public byte[] LoadModel(string id)
    {
        try
        {
            PutFinishedSaveInPlace();
            var data = File.ReadAllBytes(GetModelPath(id));
            return data.Length > 0 ? data : throw new InvalidDataException("The file is empty");
        }
        catch (Exception error) when (error is FileNotFoundException or DirectoryNotFoundException)
        {
            return [];
        }
        catch (Exception error)
        {
            s_log.Error(() => $"Failed to load {Describe(id)} : {error}");
            throw;
        }
    }

    /// <summary>The MD5 of the stored model, so that the backend needn't send it again; null when there is nothing to offer.</summary>
    public byte[]? GetModelChecksum(string id)
    {
        if (!enableModelCaching)
            return null;

        try
        {
            PutFinishedSaveInPlace();
            var path = GetModelPath(id);
            return File.Exists(path) ? MD5.HashData(File.ReadAllBytes(path)) : null;
        }
        catch (Exception error)
        {
            s_log.Error(() => $"Failed to hash {Describe(id)} : {error}");
            return null;
        }
    }

    public void DeleteModel(string id)
    {
        try
        {
            File.Delete(GetModelPath(id));
        }
        catch (Exception error)
        {
            s_log.Error(() => $"Failed to delete cached {Describe(id)} : {error}");
        }
    }

    /// <summary>Support views belong to the backend.</summary>
    public void SaveSupportView(Dictionary<string, string> metadata) =>
        s_log.Trace(() => $"Saving metadata for support {string.Join(", ", metadata)}");

    private static string Describe(string id) => id.Length == 0 ? "primary model" : $"model ID {id}";

    /// <summary>Once the list stands, the save is done: whoever comes next, perhaps after a crash, puts the rest in place.</summary>
    private static void PutFinishedSaveInPlace()
    {
        if (!File.Exists(FinishedSavePath))
            return;

        foreach (var name in File.ReadAllLines(FinishedSavePath))
        {
            var path = Folders.PathBelow(Folder, name);
            if (File.Exists(path + Unfinished))
                File.Move(path + Unfinished, path, overwrite: true);
        }

        File.Delete(FinishedSavePath);
    }
}
