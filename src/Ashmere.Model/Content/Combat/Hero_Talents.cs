namespace Ashmere.Model.Content;

/// <summary>One talent slot of a hero.</summary>
public sealed class Hero_Talents : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The talent in this slot.</summary>
    public Talent TalentType { get; set; } = null!;
}
