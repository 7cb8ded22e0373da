namespace Korvane.Engine.Host;

using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;
using Color = Korvane.Engine.Color;

/// <summary>A picture in the graphics memory that is drawn into; a mask has neither colours nor depth.</summary>
internal sealed unsafe partial class RenderTarget(bool mask = false) : IDisposable
{
    private uint _frame;

    public uint Texture { get; private set; }
    public int Width { get; private set; }
    public int Height { get; private set; }
    public Vector2 Size => new(Width, Height);

    public void Resize(int width, int height)
    {
        if (Width == width && Height == height)
            return;
        Dispose();
        (Width, Height) = (width, height);
        Texture = Rlgl.LoadTexture(null, width, height, mask ? PixelFormat.UncompressedGrayscale : PixelFormat.UncompressedR8G8B8A8, 1);
        Rlgl.TextureParameters(Texture, Textures.Smaller, Textures.Linear);
        Rlgl.TextureParameters(Texture, Textures.Larger, Textures.Linear);
        Rlgl.TextureParameters(Texture, Textures.WrapX, Textures.Clamp);
        Rlgl.TextureParameters(Texture, Textures.WrapY, Textures.Clamp);
        _frame = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(_frame, Texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        if (!mask)
        {
            var depth = Rlgl.LoadTextureDepth(width, height, true);
            Rlgl.FramebufferAttach(_frame, depth, FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer, 0);
        }

        if (!Rlgl.FramebufferComplete(_frame))
            throw new InvalidOperationException($"The graphics driver can't draw into a picture of {width} × {height}.");
    }

    /// <summary>Draws here from now on.</summary>
    public void Begin(Color? clear)
    {
        Rlgl.EnableFramebuffer(_frame);
        Rlgl.Viewport(0, 0, Width, Height);
        if (clear is { } color)
            Clear(color);
    }

    /// <summary>Copies what the window is about to show.</summary>
    public void TakeWindow()
    {
        const uint readFrom = 0x8CA8, drawInto = 0x8CA9;
        const int colors = 0x4000;
        Rlgl.BindFramebuffer(readFrom, 0);
        Rlgl.BindFramebuffer(drawInto, _frame);
        Copy(0, 0, Width, Height, 0, 0, Width, Height, colors);
        Rlgl.DisableFramebuffer();
    }

    /// <summary>
    /// Keeps smaller copies of what was drawn. A picture finer than its place would else have smooth edges only where its pixels
    /// lie on those of the window, and flicker as it moves.
    /// </summary>
    public void Shrink()
    {
        int copies;
        Rlgl.GenTextureMipmaps(Texture, Width, Height, PixelFormat.UncompressedR8G8B8A8, &copies);
        Rlgl.TextureParameters(Texture, Textures.Smaller, Textures.LinearSmallerCopies);
    }

    public static void Clear(Color color)
    {
        var packed = color.Packed;
        Rlgl.ClearColor((byte)packed, (byte)(packed >> 8), (byte)(packed >> 16), (byte)(packed >> 24));
        Rlgl.ClearScreenBuffers();
    }

    public void Dispose()
    {
        if (_frame == 0)
            return;
        // Takes the depth buffer with it.
        Rlgl.UnloadFramebuffer(_frame);
        Rlgl.UnloadTexture(Texture);
        (_frame, Texture, Width, Height) = (0, 0, 0, 0);
    }

    /// <summary>That of <see cref="Rlgl"/> has no arguments.</summary>
    [LibraryImport(Raylib.NativeLibName, EntryPoint = "rlBlitFramebuffer")]
    private static partial void Copy(int x, int y, int width, int height, int toX, int toY, int toWidth, int toHeight, int parts);
}
