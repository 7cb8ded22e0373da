namespace Ashmere.Model.Content;

/// <summary>One member of a human-enemy group.</summary>
public sealed class Hero_TeamMember : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    public Hero Hero { get; set; } = null!;
}
