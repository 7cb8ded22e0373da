namespace Ashmere.Model.Content.Data;

using Google.FlatBuffers;

/// <summary>Writes each row, row type and text of a bundle once and remembers where.</summary>
public sealed class OffsetTracker
{
    private readonly Dictionary<(Type Type, string Id), int> _items = [];
    private readonly Dictionary<Type, TypeDefinition> _types = [];
    private readonly Dictionary<string, StringOffset> _strings = [];

    public int WriteItem(FlatBufferBuilder builder, IGedItem row)
    {
        var key = (row.GetType(), row.Id);
        if (!_items.TryGetValue(key, out var offset))
        {
            // Rows are written after those that they refer to, so a row that leads back to itself can't be written.
            _items.Add(key, 0);
            _items[key] = offset = GetTypeDefinition(builder, row.GetType()).WriteItem(builder, this, row);
        }
        return offset != 0
            ? offset
            : throw new InvalidOperationException($"{row.GetType().Name} {row.Id} refers back to itself");
    }

    public StringOffset GetStringOffset(FlatBufferBuilder builder, string text)
    {
        if (!_strings.TryGetValue(text, out var offset))
            _strings.Add(text, offset = builder.CreateString(text));
        return offset;
    }

    private TypeDefinition GetTypeDefinition(FlatBufferBuilder builder, Type type)
    {
        if (!_types.TryGetValue(type, out var definition))
            _types.Add(type, definition = new TypeDefinition(builder, this, type));
        return definition;
    }
}
