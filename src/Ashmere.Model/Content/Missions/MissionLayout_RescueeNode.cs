namespace Ashmere.Model.Content;

public sealed class MissionLayout_RescueeNode : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The spawn node the rescuee stands on.</summary>
    public string NodeId { get; set; } = null!;
}
