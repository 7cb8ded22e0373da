namespace Ashmere.Model.Combat;

/// <summary>A fight against humans as a developer set it up.</summary>
public sealed class HumanEnemiesTempDebugData
{
    public List<string>? PlayerTeam;
    public List<string>? OpposingTeam;
    public List<int>? PlayerTeamLevels;
    public List<int>? OpposingTeamLevels;

    /// <summary>An empty id for no cover.</summary>
    public List<string>? PlayerCovers;

    public List<string>? OpposingCovers;
    public bool HeroesAttackWhenInCover;
    public int WeaponLevel;
    public bool IsChargeEnabled;
    public string? WeaponId;
    public int GrenadeAmount;
    public int MedikitAmount;
}
