namespace Ashmere.Model.Combat;

/// <summary>A fight against humans as a developer set it up.</summary>
public sealed class HumanEnemiesTempDebugData
{
    public List<string> PlayerTeam = [];
    public List<int> PlayerTeamLevels = [];
    public List<string> OpposingTeam = [];
    public List<int> OpposingTeamLevels = [];

    /// <summary>An empty id for no cover.</summary>
    public List<string> PlayerCovers = [];

    public List<string> OpposingCovers = [];
    public bool HeroesAttackWhenInCover;
    public int WeaponLevel;
    public int GrenadeAmount;
    public int MedikitAmount;
    public bool IsChargeEnabled;
    public string? WeaponId;

    /// <summary>Four against six, to begin with.</summary>
    public void Init()
    {
        PlayerTeam = [.. Enumerable.Repeat("HeroCommon01", 4)];
        PlayerTeamLevels = [.. Enumerable.Range(0, 4)];
        OpposingTeam = [.. Enumerable.Repeat("HeroCommon01", 6)];
        OpposingTeamLevels = [.. Enumerable.Range(0, 6)];
        PlayerCovers = ["1", "2"];
        OpposingCovers = ["1", "2", "3", "3"];
        WeaponLevel = 1;
    }
}
