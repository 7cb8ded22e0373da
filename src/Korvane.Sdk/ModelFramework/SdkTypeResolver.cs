namespace Korvane.Sdk.ModelFramework;

using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using System.Reflection;
using Vexo.Sdk;

/// <summary>
/// Every type of the program that may be named in saves and messages, by its full name.
/// Built on first use from the loaded assemblies and the program's own assemblies that these refer to.
/// </summary>
public static class SdkTypeResolver
{
    private static readonly Lazy<Registry> s_registry = new(() => new Registry());
    private static readonly ConcurrentDictionary<Type, Type[]> s_inherited = new();

    public static Assembly[] Assemblies => s_registry.Value.Assemblies;

    /// <summary>All registered types in the order they were found.</summary>
    public static Type[] Types => s_registry.Value.Types;

    public static Type? Resolve(string typeName) => s_registry.Value.TypesByName.GetValueOrDefault(typeName);

    public static bool TryResolve(string typeName, [MaybeNullWhen(false)] out Type type) =>
        s_registry.Value.TypesByName.TryGetValue(typeName, out type);

    public static bool ContainsType(string fullName) => s_registry.Value.TypesByName.ContainsKey(fullName);

    /// <summary>The type of that name if a <typeparamref name="T"/> reference can point to it, otherwise null.</summary>
    public static Type? Resolve<T>(string typeName, bool ignoreAbstracts)
    {
        var type = Resolve(typeName);
        return type != null && typeof(T).IsAssignableFrom(type) && !(ignoreAbstracts && type.IsAbstract) ? type : null;
    }

    /// <summary>Every other type that a <typeparamref name="T"/> reference can point to.</summary>
    public static Type[] ResolveInherited<T>() =>
        s_inherited.GetOrAdd(
            typeof(T), static parent => [.. Types.Where(type => type != parent && parent.IsAssignableFrom(type))]);

    private sealed class Registry
    {
        private static readonly Assembly s_framework = typeof(SdkTypeResolver).Assembly;

        public Registry()
        {
            var assemblies = new Dictionary<string, Assembly>();
            var types = new List<Type>();
            foreach (var assembly in ProgramAssemblies().Where(HoldsGameTypes))
            {
                if (!assemblies.TryAdd(assembly.FullName!, assembly))
                    throw new SdkException(
                        "We have found two versions of game assemblies, this scenario is not supported");

                foreach (var type in ReadTypes(assembly))
                    if (type.FullName != null)
                    {
                        TypesByName.TryAdd(type.FullName, type);
                        types.Add(type);
                    }
            }

            Assemblies = [.. assemblies.Values];
            Types = [.. types];
        }

        public Assembly[] Assemblies { get; }

        public Type[] Types { get; }

        public Dictionary<string, Type> TypesByName { get; } = [];

        /// <summary>
        /// The runtime loads an assembly only when its code first runs, which may be after the first save is read.
        /// So references without a strong name, which are the program's own, are loaded here.
        /// </summary>
        private static List<Assembly> ProgramAssemblies()
        {
            var assemblies = AppDomain.CurrentDomain.GetAssemblies().Where(assembly => !assembly.IsDynamic).ToList();
            var names = assemblies.Select(assembly => assembly.GetName().Name).ToHashSet();
            for (var i = 0; i < assemblies.Count; i++)
                foreach (var reference in assemblies[i].GetReferencedAssemblies())
                    if (reference.GetPublicKeyToken() is null or [] && names.Add(reference.Name))
                        try
                        {
                            assemblies.Add(Assembly.Load(reference));
                        }
                        catch (IOException)
                        {
                            // A reference that isn't shipped can't hold a type that somebody will ask for.
                        }

            return assemblies;
        }

        private static bool HoldsGameTypes(Assembly assembly) =>
            assembly == s_framework
            || assembly.FullName!.Contains("Vexo", StringComparison.OrdinalIgnoreCase)
            || (assembly.GetReferencedAssemblies().Any(reference => reference.Name == s_framework.GetName().Name)
                && ReadTypes(assembly).Any(IsGameType));

        private static bool IsGameType(Type type) =>
            type.IsSubclassOf(typeof(Model))
            || type.IsSubclassOf(typeof(ModelCommand))
            || type.IsSubclassOf(typeof(SharedCommand));

        private static Type[] ReadTypes(Assembly assembly)
        {
            try
            {
                return assembly.GetTypes();
            }
            catch (ReflectionTypeLoadException e)
            {
                return [.. e.Types.OfType<Type>()];
            }
        }
    }
}
