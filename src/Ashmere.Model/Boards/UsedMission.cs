namespace Ashmere.Model;

public sealed class UsedMission
{
    public string MissionId = "";

    /// <summary>The square's id in the game data.</summary>
    public string? Task;
}
