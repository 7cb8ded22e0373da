namespace Ashmere.UX.Popup;

public sealed class AchievementViewModel : ViewModelBase
{
    public List<AchievementData> Achievement { get; private set; } = [];

    public bool IsUnableToConnect { get; private set; }

    /// <param name="achievements">With the player's progress; null when the account doesn't answer.</param>
    public void Show(IReadOnlyList<AchievementData>? achievements)
    {
        (Achievement, IsUnableToConnect) = ([.. achievements ?? []], achievements is not { Count: > 0 });
        MarkDirty();
    }
}
