namespace Ashmere.Model.Combat;

/// <summary>How the last fight ended.</summary>
public sealed class CombatResults
{
    public string? MissionSubtypeId;
    public string? MissionId;
    public long TimeStamp;
    public bool Victorious;

    /// <summary>The ids of those that a victory saved.</summary>
    public string[]? Rescuees;

    public int ShotsFired;
    public int RotlingsKilled;
    public int HumansKilled;

    /// <summary>Kills by a shot at the head.</summary>
    public int Headshots;

    public int InfiniteModeWave;
    public int Score;
}
