namespace Ashmere;

using Ashmere.Client.Services;

/// <summary>An outside service that only writes down what it hears, for scripts.</summary>
internal sealed class HeardMilestones : IMeasuringService
{
    public List<string> Names { get; } = [];

    public void Start(string userId)
    {
    }

    public void SetAttribute(string name, object? value)
    {
    }

    public void Send(string name, IReadOnlyDictionary<string, object> values) => Names.Add(name);
}
