namespace Ashmere.Model.Content;

/// <summary>One combat layout of rotling missions.</summary>
public sealed class MissionLayout : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The lowest mission level the layout serves.</summary>
    public int MissionLevelMin { get; set; }

    /// <summary>The highest mission level the layout serves.</summary>
    public int MissionLevelMax { get; set; }

    public string LayoutType { get; set; } = null!;

    /// <summary>
    /// When not empty, the combat environment loaded for the fight; it wins over the subtype's ForceEnvironment.
    /// </summary>
    public string OverrideEnvironment { get; set; } = null!;

    /// <summary>Where an encounter goes instead when the last fight was in the same environment; empty to stay.</summary>
    public string OtherEnvironment { get; set; } = null!;

    /// <summary>The lowest number of layout points (the enemy budget) of a fight on this layout.</summary>
    public int LayoutPointsMin { get; set; }

    /// <summary>
    /// The highest number; the fight's budget is drawn evenly from LayoutPointsMin to LayoutPointsMax, both included.
    /// </summary>
    public int LayoutPointsMax { get; set; }

    /// <summary>The places of the rescuees, one rescuee for each entry, in order.</summary>
    public List<MissionLayout_RescueeNode> RescueeNode { get; set; } = null!;

    /// <summary>The spawn nodes of the rotlings.</summary>
    public List<MissionLayout_Node> Node { get; set; } = null!;

    /// <summary>The props placed on the layout.</summary>
    public List<MissionLayout_Prop> Prop { get; set; } = null!;
}
