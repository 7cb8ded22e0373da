namespace Korvane.Engine;

using System.Collections.Concurrent;
using System.Reflection;

/// <summary>Calls a method by its name, as clip events and designers' listeners do.</summary>
public static class NamedOperation
{
    private static readonly ConcurrentDictionary<(Type, string), Operation?> s_operations = new();

    /// <summary>Calls it on the first component of the object that has it; false when none has.</summary>
    public static bool Call(SceneObject target, string name, object? argument = null)
    {
        // Feet ask for it at every step, so it leaves no garbage.
        for (var i = 0; i < target.Components.Count; i++)
        {
            var component = target.Components[i];
            if (s_operations.GetOrAdd((component.GetType(), name), static key => Find(key.Item1, key.Item2)) is not { } operation)
                continue;
            if (operation.Parameter == null)
                operation.Invoker.Invoke(component);
            else
                operation.Invoker.Invoke(component, Fit(argument, operation.Parameter));
            return true;
        }

        return false;
    }

    private static Operation? Find(Type type, string name)
    {
        for (var at = type; at != null && at != typeof(SceneComponent); at = at.BaseType)
        {
            foreach (var method in at.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                if (method.Name == name && method.GetParameters() is { Length: <= 1 } parameters)
                    return new(MethodInvoker.Create(method), parameters.FirstOrDefault()?.ParameterType);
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

    private sealed record Operation(MethodInvoker Invoker, Type? Parameter);
}
