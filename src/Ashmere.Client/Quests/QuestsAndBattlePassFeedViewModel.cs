using System.Globalization;
using Ashmere.Client.Services;
using Korvane.Sdk.UX.Mvi;

namespace Ashmere.UX;

/// <summary>What every way to the quests tells: how many rewards wait there.</summary>
public sealed class QuestsAndBattlePassFeedViewModel(QuestsAndBattlePassController questsAndBattlePassController) : ViewModelBase
{
    public string QuestNumberText => questsAndBattlePassController.NotificationCount().ToString(CultureInfo.InvariantCulture);

    public bool HasClaimableQuests => questsAndBattlePassController.NotificationCount() > 0;
}
