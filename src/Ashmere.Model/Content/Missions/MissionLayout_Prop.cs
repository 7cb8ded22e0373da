namespace Ashmere.Model.Content;

public sealed class MissionLayout_Prop : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The Id of the prop row.</summary>
    public string PropId { get; set; } = null!;

    /// <summary>The spawn node the prop stands on.</summary>
    public string NodeId { get; set; } = null!;

    /// <summary>
    /// Degrees added to the prop's turn about the vertical axis; a negative value keeps the prop asset's own offset.
    /// </summary>
    public int RotationYOffset { get; set; }
}
