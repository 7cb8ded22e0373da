/*
 * Keeps one object per key and has a provider make it on the first request. Add and AddAsync share
 * a semaphore with one slot, so providers run one at a time, while TryGet reads the dictionary
 * without waiting.
 */
namespace Korvane.Sdk.ModelFramework;

using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;

/// <summary>Safe to use from several threads. Additions run one at a time, so each object is made once.</summary>
public sealed class ContentPool : IContentPool
{
    private readonly ConcurrentDictionary<long, object> _contents = new();
    /// <summary>
    /// Not reentrant: a provider must not add to the same pool, since it would wait for the slot
    /// its own caller holds.
    /// </summary>
    private readonly SemaphoreSlim _contentAddSemaphore = new(1, 1);

    public object Add(long key, Func<object> dataProvider)
    {
        _contentAddSemaphore.Wait();
        try
        {
            return _contents.GetOrAdd(key, static (_, provider) => provider(), dataProvider);
        }
        finally
        {
            _contentAddSemaphore.Release();
        }
    }

    public async Task<object> AddAsync(long key, Func<Task<object>> dataProvider)
    {
        await _contentAddSemaphore.WaitAsync().ConfigureAwait(false);
        try
        {
            // A provider that throws leaves no entry, so the next call tries again.
            if (!_contents.TryGetValue(key, out var content))
                _contents[key] = content = await dataProvider().ConfigureAwait(false);
            return content;
        }
        finally
        {
            _contentAddSemaphore.Release();
        }
    }

    public bool TryGet(long key, [MaybeNullWhen(false)] out object result) => _contents.TryGetValue(key, out result);
}
