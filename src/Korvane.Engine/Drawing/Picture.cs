namespace Korvane.Engine;

/// <summary>An image in memory: rows from the top, four bytes each pixel, red first.</summary>
public sealed class Picture
{
    public Picture(int width, int height, byte[]? pixels = null)
    {
        pixels ??= new byte[width * height * 4];
        if (width <= 0 || height <= 0 || pixels.Length != width * height * 4)
            throw new ArgumentException($"{pixels.Length} bytes are not {width} × {height} pixels.");
        Width = width;
        Height = height;
        Pixels = pixels;
    }

    public int Width { get; }
    public int Height { get; }
    public byte[] Pixels { get; }

    /// <summary>Grows with each <see cref="Changed"/>, so that the renderer knows when to upload again.</summary>
    public int Version { get; private set; } = 1;

    public bool Released { get; private set; }

    public void Changed() => Version++;
    public void Release() => Released = true;
}
