namespace Ashmere.Model;

public sealed class GuildQuestParticipant
{
    public Guid Id;

    /// <summary>Kept for old saves.</summary>
    public string? Name;

    /// <summary>False for somebody who left; what he did stays.</summary>
    public bool IsMember;

    /// <summary>By board index.</summary>
    public List<ParticipantBoardProgress> BoardProgress = [];

    /// <summary>Whether the mission has already counted for a square that takes each mission once.</summary>
    public bool IsNodeUsed(string missionId, string? task, int boardIndex) =>
        BoardProgress[boardIndex].UsedMissions.Exists(used => used.MissionId == missionId && used.Task == task);

    public List<string> GetMissionIds(string? task, int boardIndex) =>
        [.. BoardProgress[boardIndex].UsedMissions.Where(used => used.Task == task).Select(used => used.MissionId)];
}
