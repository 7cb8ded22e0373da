using Ashmere.Client.Services;
using Ashmere.Model;
using Korvane.Engine;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.UX.Mvi;

namespace Ashmere.UX;

/// <summary>The way to the quests, which counts the rewards that wait there. It shows once there are any quests.</summary>
public sealed class QuestsButton : SceneComponent
{
    private QuestsAndBattlePassController? _quests;

    public void Init(QuestsAndBattlePassController quests)
    {
        _quests?.Pipeline.OnCommandExecuted -= OnCommandExecuted;
        _quests = quests;
        _quests.Pipeline.OnCommandExecuted += OnCommandExecuted;
        Owner.GetBelow<MviController>(includeInactive: true)!.Bind(new QuestsAndBattlePassFeedViewModel(quests)).WithUpdatesAfterCommands(quests.Pipeline);
        Refresh();
    }

    protected override void OnDestroy() => _quests?.Pipeline.OnCommandExecuted -= OnCommandExecuted;

    private void OnCommandExecuted(IModelCommand command)
    {
        if (command is InitQuestsCommand or InitBattlePassCommand)
            Refresh();
    }

    private void Refresh() => Owner.Active = _quests!.HaveQuestsOrBattlePassContentToShow();
}
