namespace Ashmere.Model.Content;

/// <summary>The introduction shown for an enemy type; its Id is the id of the enemy's Rotling row.</summary>
public sealed class IntroductionPopup : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>Bullet texts, in order.</summary>
    public List<IntroductionPopup_Description> Description { get; set; } = null!;

    /// <summary>The things the enemy is weak against, in order.</summary>
    public List<IntroductionPopup_WeakAgainst> WeakAgainst { get; set; } = null!;
}
