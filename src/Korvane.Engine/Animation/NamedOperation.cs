using System.Collections.Concurrent;
using System.Reflection;

namespace Korvane.Engine;

/// <summary>Calls a method by its name, as clip events and designers' listeners do.</summary>
public static class NamedOperation
{
    private static readonly ConcurrentDictionary<(Type, string), MethodInfo?> s_methods = new();

    /// <summary>Calls it on the first component of the object that has it; false when none has.</summary>
    public static bool Call(SceneObject target, string name, object? argument = null)
    {
        foreach (SceneComponent component in target.Components)
        {
            MethodInfo? method = s_methods.GetOrAdd((component.GetType(), name), static key => Find(key.Item1, key.Item2));
            if (method == null)
                continue;
            ParameterInfo[] parameters = method.GetParameters();
            object?[] arguments = parameters.Length == 0 ? [] : [Fit(argument, parameters[0].ParameterType)];
            method.Invoke(component, BindingFlags.DoNotWrapExceptions, null, arguments, null);
            return true;
        }

        return false;
    }

    private static MethodInfo? Find(Type type, string name)
    {
        for (Type? at = type; at != null && at != typeof(SceneComponent); at = at.BaseType)
        {
            foreach (MethodInfo method in at.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                if (method.Name == name && method.GetParameters().Length <= 1)
                    return method;
            }
        }

        return null;
    }

    private static object? Fit(object? argument, Type type)
    {
        if (argument == null)
            return type.IsValueType ? Activator.CreateInstance(type) : null;
        return type.IsInstanceOfType(argument) || type.IsEnum
            ? argument
            : Convert.ChangeType(argument, type, System.Globalization.CultureInfo.InvariantCulture);
    }
}
