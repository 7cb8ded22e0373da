/*
 * Gives uniform access to a row's properties through typed delegates instead of reflection on each
 * call. Create sorts a property by FindKind and closes one of the private classes over its
 * declaring type and its own type. Callers such as FlatBuffersDeserializer switch on Kind and cast
 * to the matching RowMember<T> or RowListMember, so Kind and the chosen class must agree.
 */
namespace Ashmere.Model.Content.Data;

using System.Collections;
using System.Reflection;
using Korvane.Sdk.Math;

/// <summary>
/// A member of a row type that can be read and written without boxing. Texts, enumerations and GUIDs are a
/// <see cref="RowMember{T}"/> of string, a row is one of <see cref="IGedItem"/>, a list of rows is a
/// <see cref="RowListMember"/>, and every other member is a <see cref="RowMember{T}"/> of its own type.
/// </summary>
public abstract class RowMember(PropertyInfo property)
{
    public PropertyInfo Property { get; } = property;

    public string Name => Property.Name;

    public TypeOrder Kind { get; } = FindKind(property.PropertyType);

    internal static RowMember Create(PropertyInfo property)
    {
        var type = property.PropertyType;
        // Order matters: a list is also of kind Reference, so its arm must come before the general
        // one.
        var member = FindKind(type) switch
        {
            TypeOrder.String when type.IsEnum => typeof(EnumMember<,>),
            TypeOrder.String when type == typeof(Guid) => typeof(GuidMember<,>),
            TypeOrder.Reference when type.IsAssignableTo(typeof(IList)) => typeof(ListMember<,>),
            TypeOrder.Reference => typeof(ReferenceMember<,>),
            _ => typeof(ValueMember<,>),
        };
        // TRow is the declaring type, so a property inherited from a base class is reached through
        // that base, to which each derived row can be cast.
        return (RowMember)Activator.CreateInstance(member.MakeGenericType(property.DeclaringType!, type), property)!;
    }

    private static TypeOrder FindKind(Type type)
    {
        if (type == typeof(string) || type.IsEnum || type == typeof(Guid))
            return TypeOrder.String;
        if (type == typeof(long))
            return TypeOrder.Long;
        if (type == typeof(FixedPoint))
            return TypeOrder.FixedPoint;
        if (type == typeof(int))
            return TypeOrder.Int;
        if (type == typeof(bool))
            return TypeOrder.Bool;
        // Whatever is not listed counts as a reference. A float property, for example, would end
        // at ReferenceMember, whose class constraint makes MakeGenericType throw.
        return type == typeof(byte) ? TypeOrder.Byte : TypeOrder.Reference;
    }

    /// <summary>The game only writes members and the bundler only reads them, so each way is made when it is used.</summary>
    private struct Accessors<TRow, T>(PropertyInfo property)
    {
        /// <summary>
        /// The getter stores the delegate in this struct, so the fields that hold an Accessors must
        /// not be readonly: the delegate would be cached in a copy and made anew on each call.
        /// </summary>
        public Func<TRow, T> Get => field ??= property.GetMethod!.CreateDelegate<Func<TRow, T>>();

        public Action<TRow, T> Set => field ??= property.SetMethod!.CreateDelegate<Action<TRow, T>>();
    }

    private sealed class ValueMember<TRow, T>(PropertyInfo property) : RowMember<T>(property)
    {
        private Accessors<TRow, T> _accessors = new(property);

        public override T Get(IGedItem row) => _accessors.Get((TRow)row);

        public override void Set(IGedItem row, T value) => _accessors.Set((TRow)row, value);
    }

    private sealed class EnumMember<TRow, T>(PropertyInfo property) : RowMember<string>(property)
        where T : struct, Enum
    {
        private Accessors<TRow, T> _accessors = new(property);

        public override string Get(IGedItem row) => _accessors.Get((TRow)row).ToString();

        public override void Set(IGedItem row, string value)
        {
            // Names must match in letter case, and numbers parse too: for a WeaponClass, "Rifle"
            // and "2" both give Rifle, while "rifle" changes nothing.
            if (Enum.TryParse<T>(value, out var parsed))
                _accessors.Set((TRow)row, parsed);
        }
    }

    /// <summary>
    /// T goes unused, but Create closes every member class over two type arguments.
    /// </summary>
    private sealed class GuidMember<TRow, T>(PropertyInfo property) : RowMember<string>(property)
    {
        private Accessors<TRow, Guid> _accessors = new(property);

        public override string Get(IGedItem row) => _accessors.Get((TRow)row).ToString();

        public override void Set(IGedItem row, string value)
        {
            // An empty text clears the member; TryParse would reject it and leave the old value.
            if (value.Length == 0)
                _accessors.Set((TRow)row, Guid.Empty);
            else if (Guid.TryParse(value, out var parsed))
                _accessors.Set((TRow)row, parsed);
        }
    }

    private sealed class ReferenceMember<TRow, T>(PropertyInfo property) : RowMember<IGedItem?>(property)
        where T : class
    {
        private Accessors<TRow, T?> _accessors = new(property);

        public override IGedItem? Get(IGedItem row) => (IGedItem?)_accessors.Get((TRow)row);

        public override void Set(IGedItem row, IGedItem? value)
        {
            // Null clears the member, whereas a row of another type than T leaves it unchanged.
            if (value is null or T)
                _accessors.Set((TRow)row, (T?)value);
        }
    }

    private sealed class ListMember<TRow, T>(PropertyInfo property) : RowListMember(property)
        where T : IList, new()
    {
        private Accessors<TRow, T?> _accessors = new(property);

        public override IList? Get(IGedItem row) => _accessors.Get((TRow)row);

        public override IList GetOrCreate(IGedItem row)
        {
            var list = _accessors.Get((TRow)row);
            // The new list is stored in the row before it is returned, so what the caller adds
            // ends up there.
            if (list == null)
                _accessors.Set((TRow)row, list = new T());
            return list;
        }
    }
}
