namespace Korvane.Sdk.ModelFramework;

using System.Diagnostics.CodeAnalysis;

/// <summary>Content objects that all sessions of a process share.</summary>
public interface IContentPool
{
    /// <summary>The object under the key; made by <paramref name="dataProvider"/> when there is none yet.</summary>
    object Add(long key, Func<object> dataProvider);

    Task<object> AddAsync(long key, Func<Task<object>> dataProvider);

    bool TryGet(long key, [MaybeNullWhen(false)] out object result);
}
