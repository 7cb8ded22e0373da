namespace Ashmere.Model.Content;

using Korvane.Sdk.Math;

/// <summary>One scoring rule of a round.</summary>
public sealed class TournamentDivisionRoundConfig_Hooks : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The score multiplier of the events named in Definitions.</summary>
    public FixedPoint Multiplier { get; set; }

    /// <summary>Blank-separated quest hooks that score with this multiplier; a repeated hook counts once.</summary>
    public string Definitions { get; set; } = null!;
}
