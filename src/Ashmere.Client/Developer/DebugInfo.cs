namespace Ashmere.Client.Services;

using System.Text;

/// <summary>A developer's notes about one fight. While it is off, nothing that it is told is even worked out.</summary>
public sealed class DebugInfo(bool enabled)
{
    private readonly StringBuilder _infoStringBuilder = new();
    private readonly Dictionary<string, object> _blackboard = [];

    public bool Enabled { get; } = enabled;

    public void Log(Func<string> log)
    {
        if (Enabled)
            _infoStringBuilder.AppendLine(log());
    }

    /// <summary>Keeps something until <see cref="PopObject"/> asks for it.</summary>
    public void StoreObject(Func<string> id, Func<object> obj)
    {
        if (Enabled)
            _blackboard.Add(id(), obj());
    }

    public object? PopObject(Func<string> id)
    {
        if (!Enabled)
            return null;

        var name = id();
        return _blackboard.Remove(name, out var stored) ? stored : throw new KeyNotFoundException($"Nobody stored '{name}'.");
    }

    public string Dump() => _infoStringBuilder.ToString();
}
