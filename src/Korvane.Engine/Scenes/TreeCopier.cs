/*
 * Duplicates a scene object tree in two passes that share the map _copies. CopyObject first builds
 * the objects and bare component twins and enters them in the map. CopyMembers then fills the
 * twins, sending values through Turn, which swaps references by that map and calls CopyMembers
 * again for nested structures and [Copied] objects. FindMembers decides per type what is copied
 * and wraps it in Member objects, cached for later copies.
 */
namespace Korvane.Engine;

using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;

/// <summary>
/// Copies a tree of scene objects: the objects, their components, and every public settable member of these. Arrays
/// and lists are copied with them, and each reference into the tree is turned towards the copy, also the target of a
/// listener. A listener that is a closure can't be turned and is kept as it is: name a target and its method instead.
/// </summary>
internal sealed class TreeCopier
{
    private static readonly ConcurrentDictionary<Type, IMember[]> s_members = new();
    /// <summary>
    /// Leads from source to twin: objects, transforms, components, and [Copied] objects as Turn
    /// meets them. Keys compare by reference, so two equal but separate instances keep separate
    /// twins.
    /// </summary>
    private readonly Dictionary<object, object> _copies = new(ReferenceEqualityComparer.Instance);
    private readonly List<(SceneComponent From, SceneComponent To)> _components = [];

    public static SceneObject Copy(SceneObject source, Transform? parent)
    {
        var copier = new TreeCopier();
        var copy = copier.CopyObject(source);
        // Waits until the whole tree has its twins: a root component that refers to a child's
        // component would otherwise miss it in the map and keep pointing at the source.
        foreach ((var from, var to) in copier._components)
            copier.CopyMembers(from, to);
        // Comes last, because a parent at work in a scene wakes the copy's components at once, and
        // they need their members by then.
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
        // Twins keep the order of the source, as World.Copy finds a component's twin by its index.
        // Add doesn't wake them, for the copy has no scene yet.
        foreach (var component in source.Components)
        {
            var twin = (SceneComponent)Make(component.GetType());
            copy.Add(twin);
            _copies.Add(component, twin);
            _components.Add((component, twin));
        }

        foreach (var child in source.Transform.Children)
            CopyObject(child.Owner).Transform.SetParent(copy.Transform, keepWorld: false);
        return copy;
    }

    private void CopyMembers(object from, object to)
    {
        foreach (var member in s_members.GetOrAdd(from.GetType(), FindMembers))
            member.Copy(this, from, to);
    }

    private object? Turn(object? value)
    {
        switch (value)
        {
            case null or string:
                return value;
            case SceneEntity or Transform:
                // What lies outside the tree isn't in the map and comes back as it is, so the copy
                // refers to the same object as the source.
                return _copies.GetValueOrDefault(value, value);
            case Delegate listener:
                return TurnListener(listener);
            case Array array:
                var items = (Array)array.Clone();
                // The clone is enough for an array of int or Vector3. Other elements are turned
                // one by one, in arrays of one dimension only.
                if (!IsPlain(items.GetType().GetElementType()!) && items.Rank == 1)
                {
                    for (var i = 0; i < items.Length; i++)
                        items.SetValue(Turn(items.GetValue(i)), i);
                }

                return items;
            case IList list when value.GetType() is { IsGenericType: true } type && type.GetGenericTypeDefinition() == typeof(List<>):
                var copy = (IList)Make(type);
                foreach (var item in list)
                    copy.Add(Turn(item));
                return copy;
        }

        var kind = value.GetType();
        // Plain structures need no turning. An instance of a class without [Copied] is shared by
        // source and copy.
        if (kind.IsValueType ? IsPlain(kind) : !kind.IsDefined(typeof(CopiedAttribute), false))
            return value;
        if (_copies.TryGetValue(value, out var known))
            return known;
        // A boxed structure takes its members one by one too, in place of the box that it came in.
        var twin = kind.IsValueType ? RuntimeHelpers.GetUninitializedObject(kind) : Make(kind);
        // Entered before its members are copied, so that an object that leads back to itself ends
        // the recursion, and two references to one object meet in one twin.
        if (!kind.IsValueType)
            _copies.Add(value, twin);
        CopyMembers(value, twin);
        return twin;
    }

    private Delegate TurnListener(Delegate listener)
    {
        var calls = listener.GetInvocationList();
        for (var i = 0; i < calls.Length; i++)
        {
            // A static method has no target and stays as it is.
            if (calls[i].Target is { } target && _copies.TryGetValue(target, out var twin))
                calls[i] = Delegate.CreateDelegate(calls[i].GetType(), twin, calls[i].Method);
        }

        return Delegate.Combine(calls)!;
    }

    /// <summary>Whether nothing in it could refer to a part of the tree.</summary>
    private static bool IsPlain(Type type) => type.IsPrimitive || type.IsEnum || type == typeof(string)
        || (type.IsValueType && Array.TrueForAll(type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic), field => IsPlain(field.FieldType)));

    private static object Make(Type type)
    {
        try
        {
            return Activator.CreateInstance(type)!;
        }
        catch (MissingMethodException)
        {
            throw new InvalidOperationException($"{type.Name} needs a constructor without parameters to be copied.");
        }
    }

    private static IMember[] FindMembers(Type type)
    {
        if (type == typeof(object) || type == typeof(SceneEntity))
            return [];
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly;
        List<IMember> members = [.. s_members.GetOrAdd(type.BaseType!, FindMembers)];
        foreach (var field in type.GetFields(own))
        {
            if (!field.IsInitOnly && !field.IsDefined(typeof(NotCopiedAttribute)))
                members.Add(new Member<object, object?>(field.GetValue, field.SetValue, IsPlain(field.FieldType)));
        }

        foreach (var property in type.GetProperties(own))
        {
            // An override is left out: the base type already lists the property, and a call
            // through it reaches the override.
            if (property.GetMethod is not { IsPublic: true } getter || property.GetIndexParameters().Length > 0
                || property.IsDefined(typeof(NotCopiedAttribute)) || getter.GetBaseDefinition().DeclaringType != type)
                continue;
            var settable = property.SetMethod is { IsPublic: true };
            // A list without a public setter still counts: Member.Copy refills the one that the
            // twin already holds.
            var filled = property.PropertyType is { IsGenericType: true } list && list.GetGenericTypeDefinition() == typeof(List<>);
            if (settable || filled)
                members.Add(ToMember(property, settable));
        }

        return [.. members];
    }

    /// <summary>Through delegates to the property itself: to compile code for each would cost the start half a second.</summary>
    private static IMember ToMember(PropertyInfo property, bool settable)
    {
        var isPlain = IsPlain(property.PropertyType);
        // Reflection sets the property inside the box, whereas a cast to the structure's type
        // would change only an unboxed copy.
        if (property.DeclaringType!.IsValueType)
            return new Member<object, object?>(property.GetValue, settable ? property.SetValue : null, isPlain);
        Type[] types = [property.DeclaringType, property.PropertyType];
        return (IMember)Activator.CreateInstance(typeof(Member<,>).MakeGenericType(types),
            property.GetMethod!.CreateDelegate(typeof(Func<,>).MakeGenericType(types)),
            settable ? property.SetMethod!.CreateDelegate(typeof(Action<,>).MakeGenericType(types)) : null,
            isPlain)!;
    }

    private interface IMember
    {
        void Copy(TreeCopier copier, object from, object to);
    }

    private sealed class Member<TOwner, T>(Func<TOwner, T> get, Action<TOwner, T>? set, bool isPlain) : IMember
    {
        public void Copy(TreeCopier copier, object from, object to)
        {
            var value = get((TOwner)from);
            if (!isPlain)
                value = (T)copier.Turn(value)!;
            if (set != null)
            {
                set((TOwner)to, value);
            }
            else if (value is IList items && get((TOwner)to) is IList filled)
            {
                // Drops what the twin's constructor put in: with 2 entries from there and 3 from
                // the source, the list would end up with 5.
                filled.Clear();
                foreach (var item in items)
                    filled.Add(item);
            }
        }
    }
}
