namespace Ashmere;

using System.Reflection;
using Korvane.Engine;

/// <summary>
/// Goes through everything that the game holds on to, whatever can be reached from its static fields, and finds what should
/// have gone. Unlike memory and time, that is the same on every machine.
/// </summary>
internal sealed class Census
{
    private const BindingFlags Own = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
    private static readonly Dictionary<Type, FieldInfo[]> s_fields = [];
    private readonly HashSet<object> _seen = new(ReferenceEqualityComparer.Instance);
    private readonly Stack<object> _waiting = new();
    private readonly HashSet<string> _strays = [];

    private Census()
    {
        foreach (var type in AppDomain.CurrentDomain.GetAssemblies().Where(IsOurs).SelectMany(assembly => assembly.GetTypes()))
        {
            // Those of a generic class belong to the class that closes it.
            for (var level = type; level != null && IsOurs(level.Assembly) && !level.ContainsGenericParameters; level = level.BaseType)
            {
                foreach (var field in level.GetFields(Own | BindingFlags.Static))
                {
                    if (!field.IsLiteral && MayLead(field.FieldType))
                        Meet(field.GetValue(null));
                }
            }
        }

        while (_waiting.TryPop(out var thing))
            Follow(thing);
    }

    /// <summary>Who listens to something that lives on although he was destroyed, or listens twice.</summary>
    public IReadOnlyCollection<string> Strays => _strays;

    /// <summary>How many destroyed objects somebody still refers to.</summary>
    public int Remains => _seen.Count(thing => thing is SceneObject { Destroyed: true });

    public static Census Take() => new();

    private static bool IsOurs(Assembly assembly) =>
        assembly.GetName().Name is { } name && (name.StartsWith("Ashmere", StringComparison.Ordinal) || name.StartsWith("Korvane", StringComparison.Ordinal));

    private static bool MayLead(Type type) =>
        !type.IsPointer && !type.IsByRefLike && type != typeof(string) && (!type.IsValueType || (!type.IsPrimitive && !type.IsEnum && FieldsOf(type).Length > 0));

    private static FieldInfo[] FieldsOf(Type type)
    {
        if (s_fields.TryGetValue(type, out var known))
            return known;
        // A structure may hold an array of itself.
        s_fields[type] = [];
        var fields = new List<FieldInfo>();
        for (var level = type; level != null; level = level.BaseType)
            fields.AddRange(level.GetFields(Own | BindingFlags.Instance).Where(field => MayLead(field.FieldType)));
        return s_fields[type] = [.. fields];
    }

    private void Meet(object? thing)
    {
        if (thing is null or string or MemberInfo or Assembly or Module or Thread or System.Reflection.Pointer)
            return;
        if (thing is ValueType || _seen.Add(thing))
            _waiting.Push(thing);
    }

    private void Follow(object thing)
    {
        var type = thing.GetType();
        if (thing is Array items)
        {
            if (!MayLead(type.GetElementType()!))
                return;
            foreach (var item in items)
                Meet(item);
            return;
        }

        foreach (var field in FieldsOf(type))
        {
            var value = field.GetValue(thing);
            if (value is MulticastDelegate listeners && thing is not SceneEntity { Destroyed: true }
                && field.DeclaringType!.GetEvent(field.Name, Own | BindingFlags.Instance) != null)
                Check(listeners, $"{type.Name}.{field.Name}");
            Meet(value);
        }
    }

    private void Check(MulticastDelegate listeners, string what)
    {
        foreach (var same in listeners.GetInvocationList().GroupBy(listener => listener))
        {
            if (same.Key.Target is SceneEntity { Destroyed: true } || same.Count() > 1)
                _strays.Add($"{same.Key.Method.DeclaringType!.Name}.{same.Key.Method.Name} listens to {what}{(same.Count() > 1 ? $" {same.Count()} times" : " after its end")}");
        }
    }
}
