namespace Ashmere.UX.Popup;

/// <summary>A title, a message and up to two buttons. Texts arrive in the player's language.</summary>
public class MessagePopup : PopupBase
{
    private Action? _onButtonClick;
    private Action? _onSecondaryButtonClick;
    private Action? _onResumeFromPause;

    public UiText TitleLabel { get; set; } = null!;

    public UiText MessageLabel { get; set; } = null!;

    /// <summary>The main button.</summary>
    public UiButton CloseButton { get; set; } = null!;

    public UiText ButtonText { get; set; } = null!;

    public UiButton? SecondaryButton { get; set; }

    public UiText? SecondaryButtonText { get; set; }

    /// <summary>Whether a button closes the popup before it does its work.</summary>
    public bool CloseOnClick { get; set; } = true;

    public void Initialize(string title, string message, bool showCloseButton) =>
        Initialize(title, message, null, null, null, null, showCloseButton, null);

    /// <param name="title">What it is about.</param>
    /// <param name="message">What there is to say.</param>
    /// <param name="buttonText">Null for the usual word.</param>
    /// <param name="onButtonClick">What the main button does.</param>
    /// <param name="secondaryButtonText">Null for no second button.</param>
    /// <param name="onSecondaryButtonClick">What the second button does.</param>
    /// <param name="showCloseButton">Whether the main button shows.</param>
    /// <param name="onResumeFromPause">What to do when the game comes back from the background.</param>
    public void Initialize(string title, string message, string? buttonText, Action? onButtonClick, string? secondaryButtonText,
        Action? onSecondaryButtonClick, bool showCloseButton, Action? onResumeFromPause)
    {
        TitleLabel.Text = title;
        MessageLabel.Text = message;
        _onResumeFromPause = onResumeFromPause;
        CloseButton.Owner.Active = showCloseButton;
        if (showCloseButton)
        {
            ButtonText.Text = buttonText ?? Localization.Instance.GetText("MessagePopup.CloseButton");
            _onButtonClick = onButtonClick;
        }

        if (SecondaryButton == null)
            return;

        SecondaryButton.Owner.Active = secondaryButtonText != null;
        if (secondaryButtonText == null)
            return;

        SecondaryButtonText!.Text = secondaryButtonText;
        _onSecondaryButtonClick = onSecondaryButtonClick;
    }

    public void SetCloseOnClick(bool state) => CloseOnClick = state;

    public void OnButtonClick() => Click(_onButtonClick);

    public void OnSecondaryClick() => Click(_onSecondaryButtonClick);

    /// <summary>Where there is only one answer, this is it.</summary>
    public override bool TakeBackButton()
    {
        if (base.TakeBackButton() || !CloseButton.Owner.Active || SecondaryButton is { Owner.Active: true })
            return base.TakeBackButton();
        OnButtonClick();
        return true;
    }

    protected override void OnStart()
    {
        CloseButton.Clicked.Listen(OnButtonClick);
        SecondaryButton?.Clicked.Listen(OnSecondaryClick);
    }

    protected override void OnPause(bool paused)
    {
        if (!paused)
            _onResumeFromPause?.Invoke();
    }

    private void Click(Action? work)
    {
        if (CloseOnClick)
            PopupManager.Instance.Close(this);

        work?.Invoke();
    }
}
