using Korvane.Engine;

namespace Ashmere.Client.Services;

/// <summary>Tells outside services what happens in the game. A desk has none, and nothing in the game waits for them.</summary>
public sealed class ExternalAnalytics : WorldService
{
    /// <summary>Get the name of each event and what belongs to it.</summary>
    public List<Action<string, IReadOnlyDictionary<string, object>>> Listeners { get; } = [];

    public static void SendEvent(string name, IReadOnlyDictionary<string, object> parameters) =>
        World.Current.Use<ExternalAnalytics>().Listeners.ForEach(listener => listener(name, parameters));
}
