namespace Ashmere.Model.Content;

/// <summary>One enemy type of a flavour.</summary>
public sealed class MissionFlavor_RotlingType : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The enemy type (an unsigned 8-bit enumeration).</summary>
    public RotlingType Type { get; set; }

    /// <summary>
    /// Its share of the flavour's enemies: each next rotling of a fight takes the type furthest below its share; the
    /// map markers list the types by descending weight.
    /// </summary>
    public int Weight { get; set; }
}
