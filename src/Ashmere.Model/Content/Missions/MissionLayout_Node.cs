namespace Ashmere.Model.Content;

public sealed class MissionLayout_Node : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>
    /// The spawn node's id in the combat scene; the spawn distance is read from this id, and the fight's largest spawn
    /// distance is the largest among its spawning nodes.
    /// </summary>
    public string NodeId { get; set; } = null!;

    /// <summary>The node's weight when a node is drawn for the next rotling.</summary>
    public int Weight { get; set; }

    /// <summary>
    /// The layout points the node can take: each rotling placed there spends its spawn cost from this and from the
    /// fight's layout points, and the node takes no more once this is used up; a node whose value is 0 or less spawns
    /// nothing.
    /// </summary>
    public int RotlingBudget { get; set; }

    /// <summary>Milliseconds after the start of the fight before the node's herd becomes active.</summary>
    public int ActivationDelayInMillisecondsAfterCombatStart { get; set; }

    /// <summary>
    /// 100 puts the node's rotlings among the initial ones; a lower value activates the node once the percentage of the
    /// initial rotlings still alive has fallen to this value or below.
    /// </summary>
    public int ActivationOnPercentageOfInitialRotlingsAlive { get; set; }

    /// <summary>Milliseconds between two rotlings of the node.</summary>
    public int RotlingSpawnDelayInMilliseconds { get; set; }
}
