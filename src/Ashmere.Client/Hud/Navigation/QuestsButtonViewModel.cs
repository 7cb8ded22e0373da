using Ashmere.Client.Services;
using Korvane.Sdk.UX.Mvi;

namespace Ashmere.UX;

public sealed class QuestsButtonViewModel(QuestsAndBattlePassController quests) : ViewModelBase
{
    public int RewardAmount => quests.NotificationCount();

    public bool HasRewards => RewardAmount > 0;
}
