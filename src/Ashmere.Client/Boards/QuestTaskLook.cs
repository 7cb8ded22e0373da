namespace Ashmere.UX.Popup;

/// <param name="Face">What it tells of.</param>
/// <param name="Picture">The task's sign, its reward, a chest, or whoever did most.</param>
/// <param name="Text">How far it is, what it brings, or that it was the player who did most.</param>
/// <param name="Number">Of the square.</param>
/// <param name="Share">How much is done, from 0 to 1.</param>
/// <param name="OwnShare">How much of all the player did himself.</param>
/// <param name="IsSolo">Whether one member has to do it alone.</param>
/// <param name="IsCollected">Whether the player has had its reward, although it is still open.</param>
public sealed record QuestTaskLook(
    QuestTaskFace Face, Sprite? Picture, string Text = "", string Number = "", float Share = 0, float OwnShare = 0, bool IsSolo = false,
    bool IsCollected = false)
{
    /// <summary>Behind a face.</summary>
    public Color Ground { get; init; }
}
