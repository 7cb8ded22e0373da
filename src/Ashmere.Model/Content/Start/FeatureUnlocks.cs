namespace Ashmere.Model.Content;

/// <summary>The gate of one game feature.</summary>
public sealed class FeatureUnlocks : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>False switches the feature off for every player.</summary>
    public bool MasterEnabled { get; set; }

    /// <summary>The level-up screen lists the feature when the reached player level unlocks it.</summary>
    public bool IsAccomplishment { get; set; }

    /// <summary>A further checkpoint that must also be passed; empty = none.</summary>
    public string VexoBoardCheckpoint { get; set; } = null!;

    /// <summary>Text id of the hint that tells how to unlock the feature.</summary>
    public string HowToUnlock { get; set; } = null!;

    /// <summary>The one argument of that text.</summary>
    public string HowToUnlockParam { get; set; } = null!;

    /// <summary>Checkpoints, any one of which unlocks the feature.</summary>
    public List<FeatureUnlocks_Requirement> Requirement { get; set; } = null!;
}
