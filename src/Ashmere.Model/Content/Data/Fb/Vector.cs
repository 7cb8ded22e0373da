namespace Ashmere.Model.Content.Data.Fb;

using Google.FlatBuffers;

/// <summary>A vector of a bundle. An absent vector has no elements.</summary>
public readonly struct Vector
{
    private readonly ByteBuffer _buffer;
    private readonly int _start;

    internal Vector(Table table, int slot, int elementSize)
    {
        _buffer = table.bb;
        var offset = table.__offset(4 + 2 * slot);
        if (offset == 0)
            return;
        _start = table.__vector(offset);
        Length = table.__vector_len(offset);
        if (Length < 0 || Length > (_buffer.Length - _start) / elementSize)
            throw new InvalidDataException($"A vector of {Length} elements doesn't fit into the bundle");
    }

    public int Length { get; }

    public long GetLong(int index) => _buffer.GetLong(_start + 8 * index);

    public int GetInt(int index) => _buffer.GetInt(_start + 4 * index);

    public byte GetByte(int index) => _buffer.Get(_start + index);

    /// <summary>Where in the buffer the string or table stands that this element points to.</summary>
    public int GetPosition(int index)
    {
        var position = _start + 4 * index;
        return position + _buffer.GetInt(position);
    }
}
