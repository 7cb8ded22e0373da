namespace Ashmere.Model.Content;

/// <summary>
/// A debug set-up of a fight against human enemies, chosen by number in the debug human-enemy test screen.
/// </summary>
public sealed class HumanPlaytest : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    public Weapon Weapon { get; set; } = null!;

    public int WeaponLevel { get; set; }

    /// <summary>The grenades the player has.</summary>
    public int GrenadeAmount { get; set; }

    /// <summary>The medikits the player has.</summary>
    public int MedikitAmount { get; set; }

    /// <summary>Weapon charging is enabled in the fight.</summary>
    public bool IsChargeEnabled { get; set; }

    /// <summary>The player's companions; the covers of the first two are taken.</summary>
    public List<HumanPlaytest_PlayerTeam> PlayerTeam { get; set; } = null!;

    /// <summary>The opposing heroes; the covers of the first four are taken.</summary>
    public List<HumanPlaytest_OpposingTeam> OpposingTeam { get; set; } = null!;
}
