using Raylib_cs;

namespace Korvane.Engine.Host;

/// <summary>Keeps a copy of each picture in use in the graphics memory, and drops it when nobody draws it any longer.</summary>
internal sealed unsafe class Textures
{
    public const int Smaller = 0x2801, Larger = 0x2800, WrapX = 0x2802, WrapY = 0x2803;
    public const int Linear = 0x2601, NearestSmallerCopy = 0x2701, Clamp = 0x812F;

    /// <summary>Frames after which an unused texture goes.</summary>
    private const int Patience = 600;

    private readonly Dictionary<Picture, Entry> _entries = new(ReferenceEqualityComparer.Instance);
    private readonly List<Picture> _leaving = [];
    private int _frame;

    /// <param name="shrinks">Also keeps smaller copies, so that the picture stays calm when it is drawn much smaller.</param>
    public uint Of(Picture picture, bool shrinks)
    {
        if (picture.Drawn)
            return TargetOf(picture).Texture;
        if (!_entries.TryGetValue(picture, out Entry? entry))
            _entries.Add(picture, entry = new Entry { Texture = Load(picture) });
        entry.LastUse = _frame;
        if (entry.Version == picture.Version)
            return entry.Texture;
        if (entry.Version > 0)
        {
            fixed (byte* pixels = picture.Pixels)
                Rlgl.UpdateTexture(entry.Texture, 0, 0, picture.Width, picture.Height, PixelFormat.UncompressedR8G8B8A8, pixels);
        }

        entry.Version = picture.Version;
        if (!shrinks)
            return entry.Texture;
        int copies;
        Rlgl.GenTextureMipmaps(entry.Texture, picture.Width, picture.Height, PixelFormat.UncompressedR8G8B8A8, &copies);
        Rlgl.TextureParameters(entry.Texture, Smaller, NearestSmallerCopy);
        return entry.Texture;
    }

    public RenderTarget TargetOf(Picture picture)
    {
        if (!_entries.TryGetValue(picture, out Entry? entry))
        {
            _entries.Add(picture, entry = new Entry { Target = new RenderTarget() });
            entry.Target.Resize(picture.Width, picture.Height);
            entry.Target.Begin(Color.Clear);
            Rlgl.DisableFramebuffer();
        }

        entry.LastUse = _frame;
        return entry.Target!;
    }

    public void EndFrame()
    {
        if (++_frame % 60 != 0)
            return;
        foreach ((Picture picture, Entry entry) in _entries)
        {
            if (picture.Released || _frame - entry.LastUse > Patience)
                _leaving.Add(picture);
        }

        foreach (Picture picture in _leaving)
        {
            _entries.Remove(picture, out Entry? entry);
            entry!.Target?.Dispose();
            if (entry.Texture != 0)
                Rlgl.UnloadTexture(entry.Texture);
        }

        _leaving.Clear();
    }

    private static uint Load(Picture picture)
    {
        uint texture;
        fixed (byte* pixels = picture.Pixels)
            texture = Rlgl.LoadTexture(pixels, picture.Width, picture.Height, PixelFormat.UncompressedR8G8B8A8, 1);
        Rlgl.TextureParameters(texture, Larger, Linear);
        Rlgl.TextureParameters(texture, Smaller, Linear);
        Rlgl.TextureParameters(texture, WrapX, Clamp);
        Rlgl.TextureParameters(texture, WrapY, Clamp);
        return texture;
    }

    private sealed class Entry
    {
        public uint Texture;
        public RenderTarget? Target;
        public int Version;
        public int LastUse;
    }
}
