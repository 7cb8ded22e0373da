namespace Korvane.Sdk.ModelFramework;

/// <summary>Turns the items of a content reply into the content's bytes.</summary>
public interface IClientContentService
{
    /// <param name="transactionId">Under which the content can be taken afterwards.</param>
    /// <param name="definitionType">The content's definition type.</param>
    /// <param name="path">The content's path.</param>
    /// <param name="items">The parts of the content in their order.</param>
    /// <param name="onLoaded">Hears once whether all items have content; never, if downloads are aborted.</param>
    /// <param name="onRequest">Hears of each download that starts.</param>
    /// <param name="onResponse">Hears the size of each download that arrived.</param>
    void LoadContent(Guid transactionId, string definitionType, string path, List<ClientContentItem> items, Action<bool> onLoaded,
        Action? onRequest, Action<int>? onResponse);

    /// <summary>The checksums of what the cache holds for a definition type and path.</summary>
    List<byte[]> GetCachedChecksums(string definitionType, string path);

    /// <summary>Drops all downloads. Nobody who waits for one is called.</summary>
    void AbortRequests();
}
