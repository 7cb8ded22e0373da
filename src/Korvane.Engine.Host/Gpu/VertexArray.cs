namespace Korvane.Engine.Host;

using Raylib_cs;

/// <summary>Vertices, or instances of one rectangle, in the graphics memory.</summary>
internal sealed unsafe class VertexArray : IDisposable
{
    private const int Float = 0x1406, Byte = 0x1401;
    private readonly uint _array = Rlgl.LoadVertexArray();
    private readonly int _stride;
    private readonly int[] _parts;
    private readonly int _divisor;
    private uint _buffer;
    private int _capacity;

    /// <param name="stride">Bytes of one vertex.</param>
    /// <param name="parts">How many floats each attribute has, in their order; -4 stands for four bytes.</param>
    /// <param name="instanced">One entry for each copy of the shape and not for each of its corners.</param>
    public VertexArray(int stride, int[] parts, bool instanced = false)
    {
        _stride = stride;
        _parts = parts;
        _divisor = instanced ? 1 : 0;
    }

    public int Count { get; private set; }

    public void Set<T>(ReadOnlySpan<T> vertices, bool often = false) where T : unmanaged
    {
        var bytes = vertices.Length * sizeof(T);
        Count = bytes / _stride;
        if (bytes == 0)
            return;
        fixed (T* data = vertices)
        {
            if (bytes <= _capacity)
            {
                Rlgl.UpdateVertexBuffer(_buffer, data, bytes, 0);
                return;
            }

            if (_buffer != 0)
                Rlgl.UnloadVertexBuffer(_buffer);
            Rlgl.EnableVertexArray(_array);
            _capacity = often ? bytes * 2 : bytes;
            _buffer = Rlgl.LoadVertexBuffer(often ? null : data, _capacity, often);
            if (often)
                Rlgl.UpdateVertexBuffer(_buffer, data, bytes, 0);
            Point(0);
            Rlgl.DisableVertexArray();
        }
    }

    public void Draw()
    {
        Rlgl.EnableVertexArray(_array);
        Rlgl.DrawVertexArray(0, Count);
    }

    /// <summary>Draws corners whose places the shader knows by itself.</summary>
    public void Draw(int corners)
    {
        Rlgl.EnableVertexArray(_array);
        Rlgl.DrawVertexArray(0, corners);
    }

    /// <summary>Draws rectangles of six corners for a run of instances.</summary>
    public void DrawRectangles(int first, int count)
    {
        Rlgl.EnableVertexArray(_array);
        Rlgl.EnableVertexBuffer(_buffer);
        Point(first);
        Rlgl.DrawVertexArrayInstanced(0, 6, count);
    }

    public void Dispose()
    {
        if (_buffer != 0)
            Rlgl.UnloadVertexBuffer(_buffer);
        Rlgl.UnloadVertexArray(_array);
    }

    /// <summary>Says where the attributes lie, beginning at an entry: there is no other way to draw from the middle.</summary>
    private void Point(int first)
    {
        var offset = first * _stride;
        for (var i = 0; i < _parts.Length; i++)
        {
            var bytes = _parts[i] < 0;
            Rlgl.SetVertexAttribute((uint)i, Math.Abs(_parts[i]), bytes ? Byte : Float, bytes, _stride, offset);
            Rlgl.EnableVertexAttribute((uint)i);
            if (_divisor != 0)
                Rlgl.SetVertexAttributeDivisor((uint)i, _divisor);
            offset += bytes ? 4 : _parts[i] * 4;
        }
    }
}
