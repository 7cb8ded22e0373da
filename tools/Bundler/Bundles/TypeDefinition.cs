/*
 * Describes one row type in a bundle and writes the rows of that type. The constructor sorts the
 * members by kind and writes their names once, then WriteItem writes the values of a row in one
 * vector per kind, in the same order. Values carry no names, so a reader can match them only by
 * position. References and texts go through the OffsetTracker, which calls back into WriteItem for
 * rows not yet written.
 */
namespace Ashmere.Model.Content.Data;

using Google.FlatBuffers;
using Korvane.Sdk.Math;

/// <summary>A row type in a bundle: its members, sorted by their kind, and how their values are written.</summary>
public sealed class TypeDefinition
{
    /// <summary>
    /// Kinds are counted through from 0, so the values of TypeOrder must have no gaps.
    /// </summary>
    private static readonly int s_kinds = Enum.GetValues<TypeOrder>().Length;

    private readonly ILookup<TypeOrder, RowMember> _members;
    /// <summary>
    /// Where the type stands in the builder given to the constructor. Rows must go into that same
    /// builder.
    /// </summary>
    private readonly int _offset;

    public TypeDefinition(FlatBufferBuilder builder, OffsetTracker tracker, Type type)
    {
        // A root also holds lists that are no tables, such as the origins of its parts. They don't travel with it.
        _members = RowType.Of(type).Members
            .Where(member => member is not RowListMember list || list.ElementType.IsAssignableTo(typeof(IGedItem)))
            .Where(member => !type.IsAssignableTo(typeof(IGedRoot)) || member is RowListMember)
            .ToLookup(member => member.Kind);
        var name = builder.CreateString(type.Name);
        // Members of one kind stand together: of a (Int), b (Long) and c (Int), a and c are
        // neighbours. Within a kind they keep the order of RowType, as in WriteValues.
        var fields = Enumerable.Range(0, s_kinds)
            .SelectMany(kind => _members[(TypeOrder)kind])
            .Select(member => tracker.GetStringOffset(builder, member.Name).Value);
        _offset = Fb.Type.Write(builder, name, builder.CreateVectorOfOffsets([.. fields]));
    }

    public int WriteItem(FlatBufferBuilder builder, OffsetTracker tracker, IGedItem row)
    {
        var id = tracker.GetStringOffset(builder, row.Id);
        // A kind without members keeps the default offset, so no vector is written for it.
        Span<VectorOffset> values = stackalloc VectorOffset[s_kinds];
        for (var kind = 0; kind < s_kinds; kind++)
            if (_members.Contains((TypeOrder)kind))
                values[kind] = WriteValues(builder, tracker, row, (TypeOrder)kind);
        // Comes last, because a FlatBuffers table can't be begun while the things it points to are
        // still to be written.
        return Fb.Item.Write(builder, _offset, id, row.Active, values);
    }

    private VectorOffset WriteValues(FlatBufferBuilder builder, OffsetTracker tracker, IGedItem row, TypeOrder kind)
    {
        RowMember[] members = [.. _members[kind]];
        switch (kind)
        {
            case TypeOrder.Long:
                return builder.CreateVector(members, 8, member => builder.AddLong(Get<long>(member)));
            case TypeOrder.FixedPoint:
                // Stored as the raw number inside, not converted.
                return builder.CreateVector(members, 8, member => builder.AddLong(Get<FixedPoint>(member).Value));
            case TypeOrder.Int:
                return builder.CreateVector(members, 4, member => builder.AddInt(Get<int>(member)));
            case TypeOrder.Bool:
                return builder.CreateVector(members, 1, member => builder.AddBool(Get<bool>(member)));
            case TypeOrder.Byte:
                return builder.CreateVector(members, 1, member => builder.AddByte(Get<byte>(member)));
            case TypeOrder.String:
                // A null text is written as an empty one, so the two can't be told apart later.
                // All offsets are gathered before the vector begins, since no string can be
                // created inside an open one.
                return builder.CreateVectorOfOffsets(Array.ConvertAll(
                    members, member => tracker.GetStringOffset(builder, Get<string?>(member) ?? "").Value));
            default:
                // Each member gets a list of its own, even for a single reference, which then
                // holds one row or none.
                return builder.CreateVectorOfOffsets(Array.ConvertAll(members, WriteReferences));
        }

        // The cast fails if a member's type doesn't fit its kind.
        T Get<T>(RowMember member) => ((RowMember<T>)member).Get(row);

        int WriteReferences(RowMember member)
        {
            var rows = member is RowListMember list
                ? list.Get(row)?.Cast<IGedItem?>() ?? []
                : [Get<IGedItem?>(member)];
            // Nulls drop out and later rows move up: a, null, b becomes two offsets. The tracker
            // writes each missing row first, with all that it refers to, and throws if that leads
            // back to a row still being written.
            int[] offsets = [.. rows.OfType<IGedItem>().Select(reference => tracker.WriteItem(builder, reference))];
            return Fb.ReferenceList.Write(builder, builder.CreateVectorOfOffsets(offsets));
        }
    }
}
