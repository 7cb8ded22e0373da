namespace Ashmere.Model;

/// <summary>The stage that is being fought. Fights aren't saved, so this is what is left of one if the game ends.</summary>
public sealed class TournamentRunningStage
{
    public string MissionId = "";

    /// <summary>From 1.</summary>
    public int Stage;

    /// <summary>What it had brought when its latest wave began; 0 in the first one, and before the player has shot.</summary>
    public int Score;
}
