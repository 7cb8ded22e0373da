namespace Korvane.Engine;

using System.IO.Compression;
using System.Runtime.InteropServices;

/// <summary>
/// Assets in one file that can be fetched after the installation: a ZIP archive. The ending of an entry tells what it
/// is, the rest of its name is that of the asset: `.png` and `.jpg` are pictures, `.mesh` holds the vertices of an
/// object, everything else is given out as bytes.
/// </summary>
public sealed class AssetArchive : IDisposable
{
    /// <summary>No single asset is larger, whatever a damaged archive says.</summary>
    private const long MostBytes = 256 << 20;

    private readonly ZipArchive _archive;
    private readonly Dictionary<string, object> _loaded = [];

    private AssetArchive(ZipArchive archive) => _archive = archive;

    public IEnumerable<string> Names => _archive.Entries.Select(entry => Path.ChangeExtension(entry.FullName, null));

    /// <summary>Null when the content is damaged or something else.</summary>
    public static AssetArchive? Open(byte[] content)
    {
        try
        {
            var archive = new ZipArchive(new MemoryStream(content));
            // Reads the list of entries.
            var sound = archive.Entries.All(entry => entry.Length <= MostBytes);
            return sound ? new AssetArchive(archive) : null;
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }

    /// <param name="assets">By name: pictures, meshes or bytes.</param>
    public static byte[] Pack(IReadOnlyDictionary<string, object> assets)
    {
        var file = new MemoryStream();
        using (var archive = new ZipArchive(file, ZipArchiveMode.Create))
        {
            foreach ((var name, var asset) in assets)
            {
                (var ending, var content) = asset switch
                {
                    Picture picture => (".png", Png.Encode(picture)),
                    Mesh mesh => (".mesh", MemoryMarshal.AsBytes(mesh.Vertices.AsSpan()).ToArray()),
                    byte[] bytes => (".bytes", bytes),
                    _ => throw new ArgumentException($"{name} can't be packed: it is a {asset.GetType().Name}."),
                };
                using var entry = archive.CreateEntry(name + ending).Open();
                entry.Write(content);
            }
        }

        return file.ToArray();
    }

    /// <summary>
    /// A <see cref="Picture"/>, a <see cref="SceneObject"/> to be copied, or bytes; null for an unknown name and for what is
    /// damaged. The same each time.
    /// </summary>
    public object? Load(string name)
    {
        if (_loaded.TryGetValue(name, out var known))
            return known;
        ZipArchiveEntry? entry = _archive.Entries.FirstOrDefault(entry => Path.ChangeExtension(entry.FullName, null) == name);
        if (entry == null)
            return null;
        if (Read(entry) is not { } content)
            return null;
        object? asset = Path.GetExtension(entry.FullName) switch
        {
            ".png" or ".jpg" => World.Current.Use<PictureReader>().Read(content, name),
            ".mesh" => ToObject(name, content),
            _ => content,
        };
        if (asset != null)
            _loaded.Add(name, asset);
        return asset;
    }

    private static byte[]? Read(ZipArchiveEntry entry)
    {
        try
        {
            // As much as there is: the length is only a claim.
            using var stream = entry.Open();
            var content = new MemoryStream();
            stream.CopyTo(content);
            return content.Length == entry.Length ? content.ToArray() : null;
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }

    /// <param name="withAssets">Also lets go of what was loaded from it. Nobody may show it any more.</param>
    public void Unload(bool withAssets)
    {
        if (withAssets)
        {
            foreach (var asset in _loaded.Values)
            {
                (asset as Picture)?.Release();
                (asset as SceneObject)?.Get<MeshView>()?.Mesh?.Release();
            }
        }

        Dispose();
    }

    public void Dispose() => _archive.Dispose();

    private static SceneObject ToObject(string name, byte[] vertices)
    {
        var built = new SceneObject(name);
        built.Add(new MeshView { Mesh = new Mesh(name, MemoryMarshal.Cast<byte, MeshVertex>(vertices).ToArray()) });
        return built;
    }
}
