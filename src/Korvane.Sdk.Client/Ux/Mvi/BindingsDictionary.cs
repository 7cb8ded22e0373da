namespace Korvane.Sdk.UX.Mvi;

/// <summary>Bindings by the path that they show, in the order in which the paths were first met.</summary>
public sealed class BindingsDictionary : Dictionary<string, List<MviBindingBase>>
{
    public void Add(string path, MviBindingBase binding)
    {
        ArgumentNullException.ThrowIfNull(path);
        ArgumentNullException.ThrowIfNull(binding);
        if (!TryGetValue(path, out var bindings))
            Add(path, bindings = []);
        if (!bindings.Contains(binding))
            bindings.Add(binding);
    }

    public void RemoveAll(MviBindingBase binding)
    {
        foreach (var bindings in Values)
            bindings.Remove(binding);
    }
}
