namespace Korvane.Sdk.UX.Mvi;

using System.Reflection;

/// <summary>
/// A public member of a type. Properties are read by delegates, so that looking for changes needs no boxes, and without
/// compiled code, which would cost the start half a second.
/// </summary>
internal abstract class WatchedMember(MemberInfo info)
{
    public MemberInfo Info { get; } = info;

    public static WatchedMember Create(Type type, MemberInfo info)
    {
        if (type.IsValueType || info is not PropertyInfo { GetMethod: { IsStatic: false } getter, PropertyType: { IsByRef: false, IsByRefLike: false, IsPointer: false } value }
            || getter.GetParameters().Length > 0)
            return new Typed<object, object?>(info, target => info.GetValue(target));
        var read = getter.CreateDelegate(typeof(Func<,>).MakeGenericType(type, value));
        return (WatchedMember)Activator.CreateInstance(typeof(Typed<,>).MakeGenericType(type, value), info, read)!;
    }

    public abstract Cell Remember(object target);

    /// <summary>The value of a member that was last told.</summary>
    internal abstract class Cell
    {
        public abstract object? Value { get; set; }

        /// <summary>Whether the member now holds something else, and what.</summary>
        public abstract bool Differs(object target, out object? now);
    }

    private sealed class Typed<TOwner, T>(MemberInfo info, Func<TOwner, T> read) : WatchedMember(info)
    {
        public override Cell Remember(object target) => new TypedCell(this, target);

        private T Read(object target)
        {
            try
            {
                return read((TOwner)target);
            }
            catch (Exception error)
            {
                throw MemberAccessExtensions.ReadFailure(Info, target, error);
            }
        }

        private sealed class TypedCell(Typed<TOwner, T> member, object target) : Cell
        {
            private T _value = member.Read(target);

            public override object? Value { get => _value; set => _value = (T)value!; }

            public override bool Differs(object from, out object? now)
            {
                var read = member.Read(from);
                var differs = !EqualityComparer<T>.Default.Equals(_value, read);
                now = differs ? read : null;
                return differs;
            }
        }
    }
}
