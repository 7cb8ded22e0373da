namespace Korvane.Sdk.ModelFramework;

public interface IContentManager
{
    T GetContent<T>(string path);

    /// <summary>Drops the content of a path. False when nothing was held for it here.</summary>
    bool ReleaseContent(string path);
}
