namespace Ashmere.Model.Content;

public sealed class HumanEnemyMissionLayout_Cover : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    public Cover? Cover { get; set; }
}
