namespace Ashmere.UX;

/// <summary>The season is over, and the guild is paid for where it has come. Opening it takes the reward.</summary>
public sealed class QuestSeasonEndPopup : PopupBase
{
    public MviController Controller { get; set; } = null!;

    public void Init(GuildController guildController, Action? onClose)
    {
        var reward = guildController.GetQuestSeasonEndReward()!;
        guildController.ConsumeQuestSeasonEndReward();
        Show(reward, onClose);
    }

    /// <param name="reward">What the guild kept for the player.</param>
    /// <param name="onClose">Shows it.</param>
    public void Show(QuestSeasonEndReward reward, Action? onClose) => Controller.Bind(new QuestSeasonEndViewModel(reward, onClose));
}
