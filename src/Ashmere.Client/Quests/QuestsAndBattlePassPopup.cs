using Ashmere.Client.Services;
using Ashmere.Model;
using Ashmere.UX.ViewModel;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.UX.Mvi;
using Korvane.Sdk.UX.Popup;

namespace Ashmere.UX.Popup;

/// <summary>What there is to do today.</summary>
public sealed class QuestsAndBattlePassPopup : PopupBase
{
    private CommandPipeline? _pipeline;
    private QuestsAndBattlePassViewModel _viewModel = null!;

    public MviController Controller { get; set; } = null!;

    public void Initialize(QuestsAndBattlePassController quests)
    {
        _pipeline = quests.Pipeline;
        _viewModel = new QuestsAndBattlePassViewModel(quests);
        Controller.Bind(_viewModel).WithUpdatesAfterCommands(_pipeline);
    }

    public override void OnOpen()
    {
        base.OnOpen();
        _pipeline?.OnCommandExecuted += OnCommandExecuted;
    }

    public override void OnClose()
    {
        base.OnClose();
        _pipeline?.OnCommandExecuted -= OnCommandExecuted;
    }

    private void OnCommandExecuted(IModelCommand command)
    {
        if (command is InitQuestsCommand)
            _viewModel.RefreshCategories();
    }
}
