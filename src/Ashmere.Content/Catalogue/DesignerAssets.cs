namespace Ashmere.Content;

using System.Collections.Concurrent;
using System.Reflection;
using Korvane.Sdk.Core;

/// <summary>
/// Finds the designers' assets by the name of their type. Each is made by a public static method without arguments, in
/// any class here.
/// </summary>
public static class DesignerAssets
{
    private static readonly Dictionary<string, MethodInfo> s_recipes = typeof(DesignerAssets).Assembly.GetTypes()
        .SelectMany(type => type.GetMethods(BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly))
        .Where(method => method.ReturnType.IsSubclassOf(typeof(AssetHolder)) && method.GetParameters().Length == 0)
        .ToDictionary(method => method.ReturnType.Name);

    private static readonly ConcurrentDictionary<string, Task<AssetHolder?>> s_ahead = [];

    /// <summary>Makes one on another thread; whoever needs it sooner waits.</summary>
    public static void MakeAhead(string typeName) => s_ahead[typeName] = Task.Run(() => AssetHolder.MakeAhead(() => Create(typeName)));

    /// <summary>Null when the game was built without it. To be set as <see cref="AssetHolder.Resources"/>.</summary>
    public static AssetHolder? Make(string typeName) => s_ahead.TryRemove(typeName, out var made) ? made.GetAwaiter().GetResult() : Create(typeName);

    private static AssetHolder? Create(string typeName) =>
        s_recipes.TryGetValue(typeName, out var recipe) ? (AssetHolder)recipe.CreateDelegate<Func<object>>()() : null;
}
