namespace Korvane.Engine;

/// <summary>A scene on its way. <see cref="Scene"/> stays empty when there is no scene of that name.</summary>
public sealed class SceneLoading(string name) : EngineOperation
{
    public string Name { get; } = name;
    public Scene? Scene { get; internal set; }
}
