namespace Korvane.Engine;

/// <summary>
/// The objects that clips move, in a fixed order that clip and figure agree on. Slot 0 is the animated object itself;
/// the others are found below it by name. A name that is missing there is left out.
/// </summary>
public sealed class Rig(params string[] names)
{
    public static readonly Rig Self = new();

    public int Count => names.Length + 1;

    public int this[string name] => Array.IndexOf(names, name) is >= 0 and var place
        ? place + 1
        : throw new ArgumentException($"The rig has no '{name}'.");

    internal Transform?[] Bind(SceneObject root)
    {
        var found = new Transform?[Count];
        found[0] = root.Transform;
        for (var i = 0; i < names.Length; i++)
            found[i + 1] = root.Find(names[i])?.Transform;
        return found;
    }
}
