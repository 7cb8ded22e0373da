namespace Ashmere.UX.Popup;

using Ashmere.UX.UserInput;

/// <summary>Asks the player for his name.</summary>
public sealed class EnterNamePopup : PopupBase
{
    private PlayerProfileViewModel? _viewModel;

    public InputNameController NameInput { get; set; } = null!;

    public MviController Content { get; set; } = null!;

    public PlayerInfoController Controller { get; private set; } = null!;

    /// <summary>Whoever has no name reads "You" in its place.</summary>
    public string DesiredName
    {
        get => NameInput.Name == _viewModel!.Unnamed ? _viewModel.DefaultName : NameInput.Name;
        set => NameInput.SetName(value == _viewModel!.DefaultName ? _viewModel.Unnamed : value);
    }

    public void Init(PlayerInfoController playerInfoController)
    {
        Controller = playerInfoController;
        _viewModel = new PlayerProfileViewModel(playerInfoController.Player, playerInfoController.Pipeline);
        if (playerInfoController.GetOwnDiscoveryInfo() is { } own)
            _viewModel.SetPlayerInfoDiscovery(own);
        NameInput.Init(false, false, () => _viewModel.Event("OnConfirmNameClicked", null, null), OnTypingLeft);
        DesiredName = _viewModel.CurrentName;
        _viewModel.ResetNameVerificationStatus(NameInput.Name);
        Content.Bind(_viewModel);
    }

    public override void OnOpen()
    {
        base.OnOpen();
        NameInput.Select();
        StoryManager.Instance.Event(GameEvent.EnterNamePopupOpened, null);
    }

    public override void OnClose()
    {
        base.OnClose();
        StoryManager.Instance.Event(GameEvent.EnterNamePopupClosed, null);
    }

    public bool ValidateName() => NameInput.Name == _viewModel!.Unnamed || NameInput.ValidateName();

    public void SaveName(string name) => Controller.UpdatePlayerInfo(name, null, null, null);

    /// <summary>To keep a name is an answer, too.</summary>
    public void OnCancel() => SaveName(Controller.Player.Info?.PlayerName ?? "");

    protected override void OnStart()
    {
        NameInput.PlayerNameInputField.Changed.Listen(name => _viewModel?.OnNameEdited(name));
        NameInput.PlayerNameInputField.Ended.Listen(_ => NameInput.OnSubmit());
    }

    /// <summary>Escape was the answer. Who only tapped elsewhere still thinks.</summary>
    private void OnTypingLeft()
    {
        if (NameInput.PlayerNameInputField.WasCancelled)
            _viewModel!.Event("OnCancelClicked", null, null);
    }
}
