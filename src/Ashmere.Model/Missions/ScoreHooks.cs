namespace Ashmere.Model;

using Korvane.Sdk.Math;

/// <summary>What multiplies the score of a tournament round: the names to look for in the tags of the loadout.</summary>
public struct ScoreHooks
{
    public FixedPoint MultiplierFactor;
    public List<string> Hooks;

    /// <param name="hooks">Names with spaces between them.</param>
    public ScoreHooks(FixedPoint multiplier, string? hooks)
        : this(multiplier, string.IsNullOrEmpty(hooks) ? [] : [.. hooks.Split(' ').Distinct()])
    {
    }

    public ScoreHooks(FixedPoint multiplier, List<string> hooks)
    {
        MultiplierFactor = multiplier;
        Hooks = hooks;
    }
}
