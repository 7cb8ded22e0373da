/*
 * Reads and writes one place as a FlatBuffers table. The struct holds only a position in a buffer,
 * which __init sets, and its properties look the fields up there. For writing, strings are created
 * first, then CreateFBLocation, or Start, the Add methods and End, builds the table.
 */
namespace Ashmere.Model.Map.Schema;

using Google.FlatBuffers;

/// <summary>A place that could become a mission point.</summary>
public struct FBLocation : IFlatbufferObject
{
    private Table _table;

    public readonly ByteBuffer ByteBuffer => _table.bb;
    /// <summary>
    /// The numbers in the readers are vtable offsets, 4 + 2 * slot: slot 0 of AddS2CellID is read
    /// at 4, slot 6 of AddSelected at 16. Both sides must change together, or fields are mistaken
    /// for each other.
    /// </summary>
    public readonly ulong S2CellID => _table.Ulong(4);
    public readonly double Latitude => _table.Double(6);
    public readonly double Longitude => _table.Double(8);
    public readonly string? PlaceID => _table.Text(10);
    public readonly double Score => _table.Double(12);
    public readonly string? Type => _table.Text(14);
    public readonly bool Selected => _table.Byte(16) != 0;

    public static FBLocation GetRootAsFBLocation(ByteBuffer buffer) => TableReading.Root<FBLocation>(buffer);
    /// <summary>
    /// Seven slots, 0 to 6; a further field needs a higher count here.
    /// </summary>
    public static void StartFBLocation(FlatBufferBuilder builder) => builder.StartTable(7);
    public static void AddS2CellID(FlatBufferBuilder builder, ulong cellId) => builder.AddUlong(0, cellId, 0);
    /// <summary>
    /// The last argument is the default: the builder normally leaves out a field that equals it.
    /// </summary>
    public static void AddLatitude(FlatBufferBuilder builder, double latitude) => builder.AddDouble(1, latitude, 0);
    public static void AddLongitude(FlatBufferBuilder builder, double longitude) => builder.AddDouble(2, longitude, 0);
    public static void AddPlaceID(FlatBufferBuilder builder, StringOffset placeId) => builder.AddOffset(3, placeId.Value, 0);
    public static void AddScore(FlatBufferBuilder builder, double score) => builder.AddDouble(4, score, 0);
    public static void AddType(FlatBufferBuilder builder, StringOffset type) => builder.AddOffset(5, type.Value, 0);
    public static void AddSelected(FlatBufferBuilder builder, bool selected) => builder.AddBool(6, selected, false);
    public static Offset<FBLocation> EndFBLocation(FlatBufferBuilder builder) => new(builder.EndTable());

    public static Offset<FBLocation> CreateFBLocation(
        FlatBufferBuilder builder, ulong cellId = 0, double latitude = 0, double longitude = 0, StringOffset placeId = default, double score = 0,
        StringOffset type = default, bool selected = false)
    {
        StartFBLocation(builder);
        // The fields of eight bytes go first, then the offsets of four, then the bool, which keeps
        // padding small. The slots, not this order, tell the fields apart.
        AddScore(builder, score);
        AddLongitude(builder, longitude);
        AddLatitude(builder, latitude);
        AddS2CellID(builder, cellId);
        AddType(builder, type);
        AddPlaceID(builder, placeId);
        AddSelected(builder, selected);
        return EndFBLocation(builder);
    }

    public readonly ArraySegment<byte>? GetPlaceIDBytes() => _table.Bytes(10);
    public readonly ArraySegment<byte>? GetTypeBytes() => _table.Bytes(14);

    void IFlatbufferObject.__init(int position, ByteBuffer buffer) => _table = new Table(position, buffer);
}
