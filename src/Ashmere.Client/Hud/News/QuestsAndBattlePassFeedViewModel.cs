using System.Globalization;
using Ashmere.Client.Services;

namespace Ashmere.UX;

/// <summary>How many rewards of quests and passes wait.</summary>
public sealed class QuestsAndBattlePassFeedViewModel(QuestsAndBattlePassController questsAndBattlePassController)
{
    public string QuestNumberText => questsAndBattlePassController.NotificationCount().ToString(CultureInfo.InvariantCulture);

    public bool HasClaimableQuests => questsAndBattlePassController.NotificationCount() > 0;
}
