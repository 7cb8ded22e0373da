/*
 * Asks the backend for content and for records, and turns the replies into objects of the running
 * game. LoadContent sends the checksums of what is cached; OnContentReply collects the items of
 * the answer, the content service gets them ready, and OnContentLoaded has the game consume them
 * and calls back. Discover and GetDiscoverable take a shorter path: their reply holds the records
 * themselves, and OnDiscover deserializes them on the spot. Both paths keep their request in
 * _contentRequests under a fresh id, which is how a caller can still withdraw its callback. They
 * rely on _gameManager, so the primary model must have been loaded first.
 */
namespace Korvane.Sdk.ModelFramework;

using Korvane.Sdk.Analytics.Client;
using Vexo.Sdk;
using Vexo.Sdk.Communication;

/// <summary>Read-only content and discoverable records.</summary>
public sealed partial class CommandPipeline
{
    /// <summary>
    /// Beginnings that mark an address as complete. The last one is for addresses that name a host
    /// but leave the scheme open.
    /// </summary>
    private static readonly string[] s_protocols = ["http://", "https://", "//"];

    /// <summary>Every content and discovery request until its result has been used.</summary>
    private readonly Dictionary<Guid, ContentRequest> _contentRequests = [];

    /// <summary>Loads content into the game's content manager and hands it over. Answers the id for <see cref="CancelContentRequest"/>.</summary>
    public Guid LoadContent(string definitionType, string path, Action<object?>? callback)
    {
        _log.Trace(() => "LoadContent");
        var definition = _gameManager!.ContentManager.GetDefinition(definitionType);
        var transactionId = Guid.NewGuid();
        var request = new ContentRequest { Path = path, Type = definitionType, Callback = callback };
        var kind = definition.Load == ContentLoad.Server ? PlatformCommand.LoadContent : PlatformCommand.LoadContentClientOnly;
        var checksums = _contentService.GetCachedChecksums(definitionType, path);
        _contentRequests.Add(transactionId, request);
        // The next number is only looked up here; QueueAndDispatch spends it once the message is
        // built. No other request may be numbered in between, or two would claim the same place in
        // the outgoing queue.
        Send(new ContentLoadBuilder(_sequence + 1, Time, kind, transactionId, request, checksums, definition.MaxCount),
            (filter, builder) => filter.FilterContentLoad(builder), reader => OnContentReply(transactionId, request, reader));
        Raise(ClientAnalyticsEventType.LoadContentStart, definitionType);
        return transactionId;
    }

    /// <summary>Loads content whose definition type is the short name of its class.</summary>
    public void LoadContent<T>(string path, Action<T> callback) =>
        LoadContent(typeof(T).Name, path, content => callback((T)content!));

    public async Task<T> LoadContentAsync<T>(string path, CancellationToken cancellation = default) =>
        (T)(await LoadContentAsync(typeof(T).Name, path, cancellation))!;

    /// <summary>Cancelling ends the task; the content is loaded all the same.</summary>
    public Task<object?> LoadContentAsync(string contentType, string path, CancellationToken cancellation = default)
    {
        var loaded = new TaskCompletionSource<object?>();
        // With a token that is already cancelled this runs at once, and the request below is sent
        // nevertheless. Cancellation and content can come in either order, so both use the Try
        // methods: the later one changes nothing, where SetResult would throw.
        var registration = cancellation.Register(() => loaded.TrySetCanceled(cancellation));
        LoadContent(contentType, path, content =>
        {
            // Ends the token's hold on this task, which matters when one long-lived token serves
            // many loads.
            registration.Dispose();
            loaded.TrySetResult(content);
        });
        return loaded.Task;
    }

    /// <summary>The content is loaded all the same, but its caller hears nothing more.</summary>
    public void CancelContentRequest(Guid transactionId)
    {
        // The reply handler holds this same request object, so clearing its callback is enough.
        // The entry stays for OnContentLoaded or OnDiscover to remove. An id that is unknown or
        // already finished is ignored.
        if (_contentRequests.TryGetValue(transactionId, out var request))
            request.Callback = null;
    }

    /// <summary>The full address of something that lies below the session's content address.</summary>
    public string? ResolveCdnUrl(string? url)
    {
        if (string.IsNullOrEmpty(url))
            return null;

        return Array.Exists(s_protocols, protocol => url.StartsWith(protocol, StringComparison.OrdinalIgnoreCase))
            ? url
            : _cdnUrlBaseAddress + url;
    }

    /// <summary>Finds records of a type by one of the type's named queries.</summary>
    public Guid Discover<T>(string queryName, string[] parameters, Action<T[]> callback) =>
        Discover<T>(typeof(T).Name, queryName, parameters, RequestFor(callback));

    /// <summary>
    /// The type name goes to the backend with the query, but the records are deserialized by
    /// request.Type and then cast to T, so all three have to agree.
    /// </summary>
    public Guid Discover<T>(string typeName, string queryName, string[] parameters, ContentRequest request)
    {
        var transactionId = Guid.NewGuid();
        _log.Debug(() => $"Discover {transactionId}");
        _contentRequests.Add(transactionId, request);
        Send(new DiscoveryBuilder(_sequence + 1, Time, queryName, parameters, transactionId, typeName, request),
            (filter, builder) => filter.FilterDiscovery(builder), reader => OnDiscover<T>(transactionId, request, reader));
        Raise(ClientAnalyticsEventType.DiscoverStart, request.Type);
        return transactionId;
    }

    public Task<T[]> DiscoverAsync<T>(string queryName, string[] parameters)
    {
        var found = new TaskCompletionSource<T[]>();
        // SetResult throws when called twice. It can serve as the callback because the
        // acknowledged request leaves the outgoing queue, and a repeated answer then finds nothing
        // to call.
        Discover<T>(queryName, parameters, found.SetResult);
        return found.Task;
    }

    /// <summary>Finds records by their ids. Ids without a record are left out.</summary>
    public Guid GetDiscoverable<T>(string[] ids, Action<T[]> callback) => GetDiscoverable<T>(ids, RequestFor(callback));

    public Guid GetDiscoverable<T>(string[] ids, ContentRequest request)
    {
        var transactionId = Guid.NewGuid();
        _log.Debug(() => $"Get discoverable {transactionId}");
        _contentRequests.Add(transactionId, request);
        // The reply has the same layout as that of a query, so OnDiscover reads both.
        Send(new GetDiscoverableBuilder(_sequence + 1, Time, ids, transactionId, request),
            (filter, builder) => filter.FilterGetDiscoverable(builder), reader => OnDiscover<T>(transactionId, request, reader));
        Raise(ClientAnalyticsEventType.DiscoverStart, request.Type);
        return transactionId;
    }

    public Task<T[]> GetDiscoverablesAsync<T>(string[] ids)
    {
        var found = new TaskCompletionSource<T[]>();
        GetDiscoverable<T>(ids, found.SetResult);
        return found.Task;
    }

    /// <summary>
    /// Wraps the typed callback for the untyped request. The cast back to T[] holds because
    /// OnDiscover hands over an array made from a List&lt;T&gt; of the same T.
    /// </summary>
    private static ContentRequest RequestFor<T>(Action<T[]> callback) =>
        new() { Path = typeof(T).Name, Type = typeof(T).Name, Callback = records => callback((T[])records!) };

    private void OnContentReply(Guid transactionId, ContentRequest request, VexoMessageReader reader)
    {
        var items = new List<ClientContentItem>();
        var inlineSize = 0;
        // A count of zero leaves the list empty, and the content service is called all the same.
        for (var count = reader.ReadInt32(); count > 0; count--)
        {
            // The reads must keep the order of the message: flag, checksum, then either the bytes
            // or the address. Reading both or neither would shift everything after it.
            var isAddress = reader.ReadBool();
            var checksum = reader.ReadBytesCopy();
            var content = isAddress ? [] : reader.ReadBytesCopy();
            inlineSize += content.Length;
            // Inline content of zero bytes becomes null, so such an item has only its checksum,
            // with neither Url nor Content.
            items.Add(new ClientContentItem
            {
                Checksum = checksum,
                Url = isAddress ? ResolveCdnUrl(reader.ReadString()) : null,
                Content = content.Length > 0 ? content : null,
            });
        }

        // Counts inline bytes only: items of 300 and 200 bytes and one address give 500. Downloads
        // are reported apart, by the last callback below.
        Raise(ClientAnalyticsEventType.LoadContentComplete, request.Type, inlineSize);
        _contentService.LoadContent(transactionId, request.Type, request.Path, items,
            loaded => OnContentLoaded(transactionId, request, loaded),
            () => Raise(ClientAnalyticsEventType.CdnLoadStart, request.Type, 0),
            size => Raise(ClientAnalyticsEventType.CdnLoadComplete, request.Type, size));
    }

    private void OnContentLoaded(Guid transactionId, ContentRequest request, bool loaded)
    {
        if (!loaded)
        {
            Report(SdkTransportError.Unknown, $"Failed to download content {request.Type} {request.Path}");
            return;
        }

        _log.Debug(() => $"Content loaded {request.Type} {request.Path}");
        // The try also covers the caller's callback. Should the content service finish later,
        // Guard is no longer around this code, so failures have to be reported here.
        try
        {
            Raise(ClientAnalyticsEventType.DeserializeContentStart, request.Type);
            _gameManager!.ConsumeContent(_context, transactionId, request.Type, request.Path);
            Raise(ClientAnalyticsEventType.DeserializeContentComplete, request.Type);
            // The content manager knows the content by its path only after ConsumeContent, so the
            // two steps can't change places.
            var content = _gameManager.ContentManager.GetContent<object>(request.Path);
            request.Callback?.Invoke(content);
        }
        catch (Exception error)
        {
            _log.Error(() => $"Failed to consume content {request.Type} {request.Path} {error}");
            OnError?.Invoke(SdkTransportError.Unknown, $"Failed to consume content {request.Type} {request.Path} {error.Message}");
        }
        finally
        {
            // Runs after a failure too, so that neither broken content nor a throwing callback
            // leaves the request behind.
            _contentRequests.Remove(transactionId);
        }
    }

    private void OnDiscover<T>(Guid transactionId, ContentRequest request, VexoMessageReader reader)
    {
        _log.Debug(() => $"OnDiscover {transactionId}");
        _log.Debug(() => $"request.Type {request.Type}");
        var records = new List<T>();
        var size = 0;
        // The reply has no count; records follow each other to its end. An empty reply gives an
        // empty array, and the callback still runs.
        while (reader.HasMoreData)
        {
            var data = reader.ReadBytesCopy();
            size += data.Length;
            records.Add((T)_gameManager!.ContentManager.GetContentForDefinitionType(request.Type, data));
        }

        Raise(ClientAnalyticsEventType.DiscoverComplete, request.Type, size);
        _log.Debug(() => $"{records.Count} discovery results found");
        request.Callback?.Invoke(records.ToArray());
        _contentRequests.Remove(transactionId);
    }
}
