namespace Ashmere.Content.Screens;

/// <summary>
/// A scene that the game loads by name, be it a place or a popup. Its name is that of its class, without "Design".
/// Deriving from this class is all it takes.
/// </summary>
public abstract class SceneDesign
{
    private const string Ending = "Design";

    private static readonly Dictionary<string, SceneDesign> s_designs = typeof(SceneDesign).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(SceneDesign)) && !type.IsAbstract)
        .Select(type => (SceneDesign)Activator.CreateInstance(type)!)
        .ToDictionary(design => design.Name);

    public static IReadOnlyCollection<SceneDesign> All => s_designs.Values;

    public virtual string Name => GetType().Name.EndsWith(Ending, StringComparison.Ordinal) ? GetType().Name[..^Ending.Length] : GetType().Name;

    /// <summary>The root objects of a scene; null when nobody designed one of that name.</summary>
    public static IEnumerable<SceneObject>? Find(string name) => s_designs.GetValueOrDefault(name)?.Build();

    public abstract IEnumerable<SceneObject> Build();

    /// <summary>An object with its components and children.</summary>
    protected internal static SceneObject Node(string name, params ReadOnlySpan<SceneEntity> parts)
    {
        var node = new SceneObject(name);
        foreach (var part in parts)
        {
            if (part is SceneObject child)
                node.AddChild(child);
            else
                node.Add((SceneComponent)part);
        }

        return node;
    }
}
