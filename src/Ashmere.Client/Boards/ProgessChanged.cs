namespace Ashmere.GuildQuest;

/// <summary>Hears of each step that the player makes on a task of the board.</summary>
/// <param name="becameComplete">Whether the task is done now.</param>
public delegate void ProgessChanged(bool becameComplete);
