using Ashmere.Client.Services;
using Korvane.Engine;
using Korvane.Sdk.UX.Mvi;

namespace Ashmere.UX;

/// <summary>Counts, on the way to the quests, the rewards that wait there.</summary>
public sealed class QuestsButton : SceneComponent
{
    public void Init(QuestsAndBattlePassController quests) =>
        Owner.GetBelow<MviController>(includeInactive: true)!.Bind(new QuestsAndBattlePassFeedViewModel(quests)).WithUpdatesAfterCommands(quests.Pipeline);
}
