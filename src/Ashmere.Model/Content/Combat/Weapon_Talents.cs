namespace Ashmere.Model.Content;

/// <summary>One talent slot of a weapon.</summary>
public sealed class Weapon_Talents : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The talent in this slot.</summary>
    public Talent TalentType { get; set; } = null!;
}
