/*
 * Reads and writes the table that joins a cell's token with a vector of FBLocation tables. Writing
 * goes from the inside out: the locations, their vector and the token must be finished before the
 * container is started, since FlatBuffers doesn't allow nesting while a table is open.
 */
namespace Ashmere.Model.Map.Schema;

using Google.FlatBuffers;

/// <summary>The places of one cell, which it names by its token.</summary>
public struct FBLocationContainer : IFlatbufferObject
{
    private Table _table;

    public readonly ByteBuffer ByteBuffer => _table.bb;
    /// <summary>
    /// Offset 4 is slot 0 of AddLocations, and Locations reads the same field; 6 is slot 1, the
    /// token.
    /// </summary>
    public readonly int LocationsLength => _table.Length(4);
    public readonly string? S2CellID => _table.Text(6);

    public static FBLocationContainer GetRootAsFBLocationContainer(ByteBuffer buffer) => TableReading.Root<FBLocationContainer>(buffer);
    public static void StartFBLocationContainer(FlatBufferBuilder builder) => builder.StartTable(2);
    public static void AddLocations(FlatBufferBuilder builder, VectorOffset locations) => builder.AddOffset(0, locations.Value, 0);
    public static VectorOffset CreateLocationsVector(FlatBufferBuilder builder, Offset<FBLocation>[] data) => builder.Tables(data);
    /// <summary>
    /// The vector holds offsets of four bytes, not the tables themselves. Who fills it by hand adds
    /// them from last to first, as the builder grows backwards.
    /// </summary>
    public static void StartLocationsVector(FlatBufferBuilder builder, int count) => builder.StartVector(4, count, 4);
    public static void AddS2CellID(FlatBufferBuilder builder, StringOffset token) => builder.AddOffset(1, token.Value, 0);
    public static Offset<FBLocationContainer> EndFBLocationContainer(FlatBufferBuilder builder) => new(builder.EndTable());

    public static Offset<FBLocationContainer> CreateFBLocationContainer(FlatBufferBuilder builder, VectorOffset locations = default, StringOffset token = default)
    {
        StartFBLocationContainer(builder);
        AddS2CellID(builder, token);
        AddLocations(builder, locations);
        return EndFBLocationContainer(builder);
    }

    /// <summary>
    /// Valid for j from 0 to LocationsLength - 1.
    /// </summary>
    public readonly FBLocation? Locations(int j) => _table.Entry<FBLocation>(4, j);
    public readonly ArraySegment<byte>? GetS2CellIDBytes() => _table.Bytes(6);

    void IFlatbufferObject.__init(int position, ByteBuffer buffer) => _table = new Table(position, buffer);
}
