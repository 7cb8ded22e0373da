using System.Linq.Expressions;
using System.Reflection;

namespace Korvane.Sdk.UX.Mvi;

/// <summary>A public member of a type, read by compiled code so that looking for changes needs no boxes.</summary>
internal abstract class WatchedMember(MemberInfo info)
{
    public MemberInfo Info { get; } = info;

    public static WatchedMember Create(Type type, MemberInfo info)
    {
        Type? valueType = info switch
        {
            PropertyInfo { CanRead: true } property when property.GetIndexParameters().Length == 0 => property.PropertyType,
            FieldInfo field => field.FieldType,
            _ => null,
        };
        // What can't be read fails at its first reading, with the text for it.
        if (valueType == null || valueType.IsByRef || valueType.IsByRefLike || valueType.IsPointer)
            return new Typed<object?>(info, target => info.GetValue(target));
        ParameterExpression target = Expression.Parameter(typeof(object));
        bool isStatic = info is FieldInfo { IsStatic: true } or PropertyInfo { GetMethod.IsStatic: true };
        MemberExpression value = Expression.MakeMemberAccess(isStatic ? null : Expression.Convert(target, type), info);
        Delegate read = Expression.Lambda(typeof(Func<,>).MakeGenericType(typeof(object), valueType), value, target).Compile();
        return (WatchedMember)Activator.CreateInstance(typeof(Typed<>).MakeGenericType(valueType), info, read)!;
    }

    public abstract Cell Remember(object target);

    /// <summary>The value of a member that was last told.</summary>
    internal abstract class Cell
    {
        public abstract object? Value { get; set; }

        /// <summary>Whether the member now holds something else, and what.</summary>
        public abstract bool Differs(object target, out object? now);
    }

    private sealed class Typed<T>(MemberInfo info, Func<object, T> read) : WatchedMember(info)
    {
        public override Cell Remember(object target) => new TypedCell(this, target);

        private T Read(object target)
        {
            try
            {
                return read(target);
            }
            catch (Exception error)
            {
                throw MemberAccessExtensions.ReadFailure(Info, target, error);
            }
        }

        private sealed class TypedCell(Typed<T> member, object target) : Cell
        {
            private T _value = member.Read(target);

            public override object? Value { get => _value; set => _value = (T)value!; }

            public override bool Differs(object from, out object? now)
            {
                T read = member.Read(from);
                bool differs = !EqualityComparer<T>.Default.Equals(_value, read);
                now = differs ? read : null;
                return differs;
            }
        }
    }
}
