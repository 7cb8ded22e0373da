namespace Ashmere.Model.Content;

/// <summary>One companion of the player in the test fight.</summary>
public sealed class HumanPlaytest_PlayerTeam : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    public Hero Hero { get; set; } = null!;

    public int HeroLevel { get; set; }

    public Cover? Cover { get; set; }
}
