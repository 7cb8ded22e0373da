namespace Ashmere.UX.Popup;

using Ashmere.UX.ViewModel;

/// <summary>What there is to do today, and what it leads to.</summary>
public sealed class QuestsAndBattlePassPopup : PopupBase
{
    private CommandPipeline? _pipeline;

    public MviController MviController { get; set; } = null!;

    /// <summary>Holds the list of the day.</summary>
    public SceneObject QuestPage { get; set; } = null!;

    public QuestsAndBattlePassViewModel ViewModel { get; private set; } = null!;

    public void Init(QuestsAndBattlePassReferences sharedReferences)
    {
        _pipeline = sharedReferences.Pipeline;
        ViewModel = new QuestsAndBattlePassViewModel(sharedReferences);
        MviController.Bind(ViewModel).WithUpdatesAfterCommands(_pipeline);
    }

    public override void OnOpen()
    {
        base.OnOpen();
        // What can be collected lies at its top.
        QuestPage.GetBelow<ScrollView>(includeInactive: true)?.Position = Vector2.UnitY;
        PopupManager.Instance.Get<MainHUD>(hud => hud.ToggleTopHUD(showCurrencies: false, showSurvivorCounter: false, isPvp: false));
        _pipeline?.OnCommandExecuted += OnCommandExecuted;
    }

    public override void OnClose()
    {
        base.OnClose();
        _pipeline?.OnCommandExecuted -= OnCommandExecuted;
    }

    private void OnCommandExecuted(IModelCommand command) => ViewModel.OnPipelineCommandExecuted(command);
}
