using Korvane.Engine;

namespace Ashmere.Content.Screens;

/// <summary>
/// A scene that the game loads by name, be it a place or a popup. Its name is that of its class, without "Design".
/// Deriving from this class is all it takes.
/// </summary>
public abstract class SceneDesign
{
    private static readonly Dictionary<string, Type> s_designs = typeof(SceneDesign).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(SceneDesign)) && !type.IsAbstract)
        .ToDictionary(type => type.Name[..^"Design".Length]);

    /// <summary>The root objects of a scene; null when nobody designed one of that name.</summary>
    public static IEnumerable<SceneObject>? Find(string name) =>
        s_designs.TryGetValue(name, out var type) ? ((SceneDesign)Activator.CreateInstance(type)!).Build() : null;

    public abstract IEnumerable<SceneObject> Build();
}
