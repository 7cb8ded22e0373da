namespace Ashmere.Model.Content;

/// <summary>One layout of a fight against human enemies (raiders).</summary>
public sealed class HumanEnemyMissionLayout : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    public string LayoutType { get; set; } = null!;

    /// <summary>The lowest mission level the layout serves.</summary>
    public int MissionLevelMin { get; set; }

    /// <summary>The highest mission level.</summary>
    public int MissionLevelMax { get; set; }

    /// <summary>The layout's weight in the draw.</summary>
    public int Weight { get; set; }

    /// <summary>
    /// The covers of the opposing heroes: entry i shields hero i of OpposingTeam; a missing entry, or one with an empty
    /// Id, means no cover.
    /// </summary>
    public List<HumanEnemyMissionLayout_Cover> Cover { get; set; } = null!;

    /// <summary>The opposing heroes, in order.</summary>
    public List<HumanEnemyMissionLayout_OpposingTeam> OpposingTeam { get; set; } = null!;
}
