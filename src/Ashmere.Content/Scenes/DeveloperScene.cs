namespace Ashmere.Content;

/// <summary>
/// A scene to look at one kind of thing, opened with `./play --scene NAME`. Its name is that of its class, without
/// "Scene". Deriving from this class is all it takes.
/// </summary>
public abstract class DeveloperScene
{
    public string Name => GetType().Name.EndsWith("Scene", StringComparison.Ordinal) ? GetType().Name[..^5] : GetType().Name;

    public static IReadOnlyList<DeveloperScene> All { get; } =
    [
        .. typeof(DeveloperScene).Assembly.GetTypes()
            .Where(t => t.IsSubclassOf(typeof(DeveloperScene)) && !t.IsAbstract)
            .Select(t => (DeveloperScene)Activator.CreateInstance(t)!)
            .OrderBy(s => s.Name, StringComparer.Ordinal),
    ];

    /// <summary>What stood after the name on the command line.</summary>
    public string[] Words { get; private set; } = [];

    /// <summary>By name, and perhaps more words for the scene itself: "Map Night".</summary>
    public static DeveloperScene? Find(string text)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var scene = All.FirstOrDefault(s => s.Name.Equals(words.FirstOrDefault(), StringComparison.OrdinalIgnoreCase));
        if (scene != null)
            scene.Words = words[1..];
        return scene;
    }

    /// <summary>Pictures and measurements wait for it.</summary>
    public virtual bool IsReady => true;

    /// <summary>Fills the world.</summary>
    public abstract void Open(World world);
}
