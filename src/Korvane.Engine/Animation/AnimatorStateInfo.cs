namespace Korvane.Engine;

/// <summary>What a layer of an animator is doing.</summary>
/// <param name="Time">Rounds of the clip since the state began: 1.5 is in the middle of the second.</param>
public readonly record struct AnimatorStateInfo(string Name, string Tag, float Time, Clip? Clip)
{
    public float Seconds => Clip?.Seconds ?? 0;
    public bool Exists => Name != null;
    public bool IsName(string name) => Name == name;
    public bool IsTag(string tag) => Tag == tag;
}
