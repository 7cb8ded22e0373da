namespace Ashmere.UX.Popup;

/// <summary>Tells the player why the game can't go on. Its buttons leave it open: what they do decides.</summary>
public sealed class ErrorPopup : MessagePopup
{
    private ErrorPopupViewModel? _viewModel;

    public ErrorPopup() => CloseOnClick = false;

    public UiButton HelpButton { get; set; } = null!;

    public UiText HelpButtonText { get; set; } = null!;

    /// <summary>Beside the main button's word, if that is "Reload".</summary>
    public SceneObject ReloadSign { get; set; } = null!;

    public void Initialize(string title, string message, string helpshiftErrorFAQId, string buttonText, Action onButtonClick,
        string? secondaryButtonText, Action? onSecondaryButtonClick, bool showCloseButton, Action? onResumeFromPause)
    {
        Initialize(title, message, buttonText, onButtonClick, secondaryButtonText, onSecondaryButtonClick, showCloseButton, onResumeFromPause);
        ReloadSign.Active = buttonText == Localization.Instance.GetText("ErrorPopup.Button.Reload");
        _viewModel = new ErrorPopupViewModel(helpshiftErrorFAQId);
        HelpButton.Owner.Active = _viewModel.ShowFaqButton;
        HelpButtonText.Text = Localization.Instance.GetText("ErrorPopup.Button.Help");
    }

    public void ShowFaq() => _viewModel?.Event("ShowFaq", null, null);

    protected override void OnStart()
    {
        base.OnStart();
        HelpButton.Clicked.Listen(ShowFaq);
    }
}
