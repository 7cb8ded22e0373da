namespace Ashmere.UX;

using System.Globalization;

/// <summary>What every way to the quests tells: how many rewards wait there.</summary>
public sealed class QuestsAndBattlePassFeedViewModel(QuestsAndBattlePassController questsAndBattlePassController) : ViewModelBase
{
    public string QuestNumberText => questsAndBattlePassController.NotificationCount().ToString(CultureInfo.InvariantCulture);

    public bool HasClaimableQuests => questsAndBattlePassController.NotificationCount() > 0;
}
