namespace Korvane.Sdk.AssetBundleManager;

using System.Collections;
using System.Text;
using Korvane.Engine;
using Newtonsoft.Json;

/// <summary>The file that lists every bundle the game may use.</summary>
public sealed class AssetBundleCollection
{
    private static readonly JsonSerializerSettings s_settings = new() { NullValueHandling = NullValueHandling.Ignore };

    public AssetBundleCollection(params AssetBundleDescription[] descriptions) => Descriptions = descriptions ?? [];

    [JsonProperty("_descriptions")]
    public AssetBundleDescription[] Descriptions { get; private set; }

    [JsonProperty("_platform")]
    public int Platform { get; set; }

    [JsonProperty("_commitHash")]
    public string CommitHash { get; set; } = "";

    /// <summary>When the bundles were built.</summary>
    // The tools that write the file spell it so.
    [JsonProperty("_timestamap")]
    public string Timestamp { get; set; } = "";

    /// <summary>Throws a <see cref="JsonException"/> when the file is damaged.</summary>
    public static AssetBundleCollection Read(byte[] file) =>
        JsonConvert.DeserializeObject<AssetBundleCollection>(Encoding.UTF8.GetString(file), s_settings) ?? throw new JsonException("The list of asset bundles is empty.");

    public AssetBundleCollection DeepCopy() =>
        new([.. Descriptions.Select(description => description.DeepCopy())]) { Platform = Platform, CommitHash = CommitHash, Timestamp = Timestamp };

    /// <summary>A frame routine that fetches the file once; whoever calls it decides what an error means.</summary>
    public static IEnumerator DownloadCollection(Uri url, Action<AssetBundleCollection>? success, Action<string>? error, Action<float>? progress = null)
    {
        var request = World.Current.Use<Downloads>().Fetch(url);
        while (!request.Done)
        {
            progress?.Invoke(request.Progress);
            yield return null;
        }

        var problem = request.Error;
        AssetBundleCollection? collection = null;
        try
        {
            if (problem == null)
                collection = Read(request.Data!);
        }
        catch (JsonException damage)
        {
            problem = damage.Message;
        }

        if (collection != null)
            success?.Invoke(collection);
        else
            error?.Invoke($"Failed to download AssetBundleCollection from '{url}' with error '{problem}')");
    }
}
