namespace Ashmere.Model.Content;

/// <summary>One stage of a tournament attempt.</summary>
public sealed class TournamentCombatConfig_Stage : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The Id of the MissionSubtype row of the stage's fight.</summary>
    public string MissionSubtypeId { get; set; } = null!;

    /// <summary>The spawn node that bounds the stage's fighting area on the left.</summary>
    public string LeftNodeId { get; set; } = null!;

    /// <summary>The spawn node that bounds it on the right.</summary>
    public string RightNodeId { get; set; } = null!;

    /// <summary>The spawn node that bounds it at the back.</summary>
    public string BackNodeId { get; set; } = null!;

    /// <summary>The spawn node that bounds it at the front.</summary>
    public string FrontNodeId { get; set; } = null!;
}
