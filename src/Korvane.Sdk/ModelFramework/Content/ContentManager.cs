namespace Korvane.Sdk.ModelFramework;

using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;

/// <summary>
/// The content of one game session. Each path names the hash of its content, and equal shareable content
/// is one object, which lives until its last path is released.
/// </summary>
public sealed class ContentManager : IContentManager
{
    private readonly IContentPool? _contentPool;
    private readonly Dictionary<string, ContentDefinition> _definitionsByType;
    private readonly Dictionary<string, ContentDefinition> _definitionsByPath = [];
    private readonly Dictionary<string, long> _contentHashesByPath = [];
    private readonly Dictionary<long, object> _contentsByHash = [];

    /// <param name="contentDefinitions">Every kind of content that the game knows.</param>
    /// <param name="contentPool">Where shareable content is held for all sessions of the process, if at all.</param>
    public ContentManager(ContentDefinition[] contentDefinitions, IContentPool? contentPool)
    {
        _definitionsByType = contentDefinitions.ToDictionary(definition => definition.Type);
        _contentPool = contentPool;
    }

    public ContentDefinition GetDefinition(string definitionType) =>
        _definitionsByType.GetValueOrDefault(definitionType)
        ?? throw new InvalidOperationException($"Content definition type {definitionType} not found");

    /// <summary>Turns loaded bytes into the content of a path. After a failure the path can be loaded again.</summary>
    public void ConsumeContent(byte[] data, string definitionType, string path)
    {
        ArgumentNullException.ThrowIfNull(data);
        RequireText(definitionType, nameof(definitionType));
        RequireText(path, nameof(path));
        var definition = GetDefinition(definitionType);
        if (_contentHashesByPath.ContainsKey(path))
            throw new InvalidOperationException($"Content to path {path} has already been loaded");

        var hash = ComputeHash(definition, data, path);
        if (PoolFor(definition) is { } pool)
            pool.Add(hash, () => definition.Deserialize(data, this));
        else if (!_contentsByHash.ContainsKey(hash))
            _contentsByHash.Add(hash, definition.Deserialize(data, this));

        _contentHashesByPath.Add(path, hash);
        _definitionsByPath[path] = definition;
    }

    public T GetContent<T>(string path)
    {
        if (!_definitionsByPath.TryGetValue(path, out var definition))
            throw Missing("not found");
        if (!_contentHashesByPath.TryGetValue(path, out var hash))
            throw Missing("not loaded");

        object? content;
        var found = PoolFor(definition) is { } pool
            ? pool.TryGet(hash, out content)
            : _contentsByHash.TryGetValue(hash, out content);
        return found ? (T)content! : throw Missing($"hash {hash} payload not found");

        InvalidOperationException Missing(string what) =>
            new($"Content type {typeof(T).FullName} path {path} {what}");
    }

    /// <summary>Content in the pool is never released.</summary>
    public bool ReleaseContent(string path)
    {
        if (!_contentHashesByPath.TryGetValue(path, out var hash) || !_contentsByHash.ContainsKey(hash))
            return false;

        _contentHashesByPath.Remove(path);
        if (!_contentHashesByPath.ContainsValue(hash))
            _contentsByHash.Remove(hash);
        return true;
    }

    /// <summary>Reads data as the definition does, without keeping the result.</summary>
    public object GetContentForDefinitionType(string definitionType, byte[] data) =>
        GetDefinition(definitionType).Deserialize(data, this);

    /// <summary>
    /// Tells contents apart by type, bytes and dependencies, and by path unless the definition is shareable.
    /// </summary>
    public long ComputeHash(ContentDefinition definition, byte[] source, string path)
    {
        var hash = DigestPart(Encoding.UTF8.GetBytes(definition.Type), 0);
        if (!definition.Shareable)
            hash ^= DigestPart(Encoding.UTF8.GetBytes(path), 1);
        hash ^= DigestPart(source, 8);
        foreach (var dependency in definition.Dependencies)
            hash ^= _contentHashesByPath.TryGetValue(dependency.Path, out var dependencyHash)
                ? dependencyHash
                : throw new InvalidOperationException(
                    $"Content {definition.Type} depends on {dependency.Definition.Type}, which has not been loaded");
        return hash;
    }

    private static void RequireText(string value, string parameter)
    {
        if (string.IsNullOrEmpty(value))
            throw new ArgumentException("Cannot be null or empty string", parameter);
    }

    private static long DigestPart(byte[] source, int start) =>
        BinaryPrimitives.ReadInt64LittleEndian(SHA1.HashData(source).AsSpan(start));

    private IContentPool? PoolFor(ContentDefinition definition) => definition.Shareable ? _contentPool : null;
}
