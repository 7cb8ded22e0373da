namespace Ashmere.UX.Popup;

/// <summary>What a square of the guild's board shows.</summary>
public enum QuestTaskFace
{
    /// <summary>How far the task is.</summary>
    Open,

    /// <summary>The reward that waits.</summary>
    Claimable,

    /// <summary>Who did most.</summary>
    Done,

    /// <summary>The same, for a player who came too late for a reward.</summary>
    Withheld,

    /// <summary>A chest that still waits for tasks.</summary>
    Locked,

    /// <summary>A chest that can be opened.</summary>
    Ready,

    /// <summary>An empty chest.</summary>
    Opened,
}
