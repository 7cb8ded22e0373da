using System.Collections;
using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Korvane.Engine;

/// <summary>
/// Copies a tree of scene objects: the objects, their components, and every public settable member of these. Arrays
/// and lists are copied with them, and each reference into the tree is turned towards the copy, also the target of a
/// listener. A listener that is a closure can't be turned and is kept as it is: name a target and its method instead.
/// </summary>
internal sealed class TreeCopier
{
    private static readonly ConcurrentDictionary<Type, Member[]> s_members = new();
    private static readonly ConcurrentDictionary<Type, Func<object>> s_makers = new();
    private readonly Dictionary<object, object> _copies = new(ReferenceEqualityComparer.Instance);
    private readonly List<(SceneComponent From, SceneComponent To)> _components = [];

    public static SceneObject Copy(SceneObject source, Transform? parent)
    {
        var copier = new TreeCopier();
        SceneObject copy = copier.CopyObject(source);
        foreach ((SceneComponent from, SceneComponent to) in copier._components)
            copier.CopyMembers(from, to);
        if (parent != null)
            copy.Transform.SetParent(parent, keepWorld: false);
        return copy;
    }

    private SceneObject CopyObject(SceneObject source)
    {
        var copy = new SceneObject(source.Name, source.Transform.CopyPlacement())
        {
            Layer = source.Layer,
            Tag = source.Tag,
            Active = source.Active,
        };
        _copies.Add(source, copy);
        _copies.Add(source.Transform, copy.Transform);
        foreach (SceneComponent component in source.Components)
        {
            var twin = (SceneComponent)Make(component.GetType());
            copy.Add(twin);
            _copies.Add(component, twin);
            _components.Add((component, twin));
        }

        foreach (Transform child in source.Transform.Children)
            CopyObject(child.Owner).Transform.SetParent(copy.Transform, keepWorld: false);
        return copy;
    }

    private void CopyMembers(object from, object to)
    {
        foreach (Member member in s_members.GetOrAdd(from.GetType(), static t => FindMembers(t)))
            member.Copy(this, from, to);
    }

    private object? Turn(object? value)
    {
        switch (value)
        {
            case null or string:
                return value;
            case SceneEntity or Transform:
                return _copies.GetValueOrDefault(value, value);
            case Delegate listener:
                return TurnListener(listener);
            case Array array:
                var items = (Array)array.Clone();
                if (!IsPlain(items.GetType().GetElementType()!) && items.Rank == 1)
                {
                    for (int i = 0; i < items.Length; i++)
                        items.SetValue(Turn(items.GetValue(i)), i);
                }

                return items;
            case IList list when value.GetType() is { IsGenericType: true } type && type.GetGenericTypeDefinition() == typeof(List<>):
                var copy = (IList)Make(type);
                foreach (object? item in list)
                    copy.Add(Turn(item));
                return copy;
        }

        Type kind = value.GetType();
        if (kind.IsValueType ? IsPlain(kind) : !kind.IsDefined(typeof(CopiedAttribute), false))
            return value;
        if (_copies.TryGetValue(value, out object? known))
            return known;
        // A boxed structure takes its members one by one too, in place of the box that it came in.
        object twin = kind.IsValueType ? RuntimeHelpers.GetUninitializedObject(kind) : Make(kind);
        if (!kind.IsValueType)
            _copies.Add(value, twin);
        CopyMembers(value, twin);
        return twin;
    }

    private Delegate TurnListener(Delegate listener)
    {
        Delegate[] calls = listener.GetInvocationList();
        for (int i = 0; i < calls.Length; i++)
        {
            if (calls[i].Target is { } target && _copies.TryGetValue(target, out object? twin))
                calls[i] = Delegate.CreateDelegate(calls[i].GetType(), twin, calls[i].Method);
        }

        return Delegate.Combine(calls)!;
    }

    private static bool IsPlain(Type type) =>
        type.IsPrimitive || type.IsEnum || type == typeof(string) || (type.IsValueType && !HoldsReferences(type));

    private static bool HoldsReferences(Type type) =>
        (bool)typeof(RuntimeHelpers).GetMethod(nameof(RuntimeHelpers.IsReferenceOrContainsReferences))!
            .MakeGenericMethod(type).Invoke(null, null)!;

    private static object Make(Type type) => s_makers.GetOrAdd(type, static t =>
    {
        if (t.GetConstructor(Type.EmptyTypes) == null)
            throw new InvalidOperationException($"{t.Name} needs a constructor without parameters to be copied.");
        return Expression.Lambda<Func<object>>(Expression.New(t)).Compile();
    })();

    private static Member[] FindMembers(Type type)
    {
        var found = new List<Member>();
        for (Type? at = type; at != null && at != typeof(object) && at != typeof(SceneEntity); at = at.BaseType)
        {
            const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly;
            var members = new List<Member>();
            foreach (FieldInfo field in at.GetFields(own))
            {
                if (!field.IsInitOnly && !field.IsDefined(typeof(NotCopiedAttribute)))
                    members.Add(new Member(type, field, field.FieldType, true));
            }

            foreach (PropertyInfo property in at.GetProperties(own))
            {
                if (property.GetMethod is not { IsPublic: true } getter || property.GetIndexParameters().Length > 0
                    || property.IsDefined(typeof(NotCopiedAttribute)) || getter.GetBaseDefinition().DeclaringType != at)
                    continue;
                bool settable = property.SetMethod is { IsPublic: true };
                bool filled = property.PropertyType is { IsGenericType: true } list && list.GetGenericTypeDefinition() == typeof(List<>);
                if (settable || filled)
                    members.Add(new Member(type, property, property.PropertyType, settable));
            }

            found.InsertRange(0, members);
        }

        return [.. found];
    }

    /// <summary>One member of a type, read and written by compiled code.</summary>
    private sealed class Member
    {
        private readonly Action<object, object>? _assign;
        private readonly Func<object, object?>? _get;
        private readonly Action<object, object?>? _set;

        public Member(Type owner, MemberInfo member, Type type, bool settable)
        {
            ParameterExpression from = Expression.Parameter(typeof(object)), to = Expression.Parameter(typeof(object));
            MemberExpression source = Expression.MakeMemberAccess(Typed(from, owner), member);
            MemberExpression target = Expression.MakeMemberAccess(Typed(to, owner), member);
            if (settable && IsPlain(type))
            {
                _assign = Expression.Lambda<Action<object, object>>(Expression.Assign(target, source), from, to).Compile();
                return;
            }

            _get = Expression.Lambda<Func<object, object?>>(Expression.Convert(source, typeof(object)), from).Compile();
            if (!settable)
                return;
            ParameterExpression value = Expression.Parameter(typeof(object));
            _set = Expression.Lambda<Action<object, object?>>(
                Expression.Assign(target, Expression.Convert(value, type)), to, value).Compile();
        }

        public void Copy(TreeCopier copier, object from, object to)
        {
            if (_assign != null)
            {
                _assign(from, to);
                return;
            }

            object? value = copier.Turn(_get!(from));
            if (_set != null)
            {
                _set(to, value);
            }
            else if (value is IList items && _get(to) is IList filled)
            {
                filled.Clear();
                foreach (object? item in items)
                    filled.Add(item);
            }
        }

        private static Expression Typed(Expression instance, Type type) =>
            type.IsValueType ? Expression.Unbox(instance, type) : Expression.Convert(instance, type);
    }
}
