namespace Korvane.Engine;

/// <summary>
/// Where the engine and the game report to. An error that comes back every frame is told once, with its source.
/// </summary>
public sealed class EngineLog
{
    private const int MostRemembered = 1000;
    private readonly HashSet<(Type Source, Type Kind, string Text)> _told = [];

    /// <summary>Text, stack trace (may be empty) and kind of each entry, on the thread that wrote it.</summary>
    public event Action<string, string, LogKind>? Written;

    public void Info(string text) => Write(text, "", LogKind.Info);
    public void Warning(string text) => Write(text, "", LogKind.Warning);

    public void Error(string text, object? source = null)
    {
        if (IsNew(source, typeof(string), text))
            Write(Describe(source) + text, "", LogKind.Error);
    }

    public void Error(Exception error, object? source = null)
    {
        if (IsNew(source, error.GetType(), error.Message + error.StackTrace))
            Write($"{Describe(source)}{error.GetType().Name}: {error.Message}", error.ToString(), LogKind.Exception);
    }

    public void Write(string text, string stackTrace, LogKind kind) => Written?.Invoke(text, stackTrace, kind);

    private bool IsNew(object? source, Type kind, string text)
    {
        lock (_told)
        {
            if (_told.Count >= MostRemembered)
                _told.Clear();
            return _told.Add((source?.GetType() ?? typeof(object), kind, text));
        }
    }

    private static string Describe(object? source) => source switch
    {
        null => "",
        SceneComponent component => $"{component.GetType().Name} on '{component.Owner?.Name}': ",
        SceneObject scene => $"'{scene.Name}': ",
        _ => source.GetType().Name + ": ",
    };
}
