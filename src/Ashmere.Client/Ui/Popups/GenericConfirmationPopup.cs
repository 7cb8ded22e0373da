namespace Ashmere.UX.Popup;

/// <summary>A question that is answered with yes or no, or a notice with one button. Texts arrive in the player's language.</summary>
public sealed class GenericConfirmationPopup : PopupBase
{
    private Action<bool>? _callback;

    public UiButton YesButton { get; set; } = null!;

    public UiButton NoButton { get; set; } = null!;

    public UiText YesLabel { get; set; } = null!;

    public UiText NoLabel { get; set; } = null!;

    public UiText Message { get; set; } = null!;

    public UiText Title { get; set; } = null!;

    public SceneObject QuestionSign { get; set; } = null!;

    public SceneObject NoticeSign { get; set; } = null!;

    /// <param name="yesLabel">What the main button says.</param>
    /// <param name="noLabel">What the other one says.</param>
    /// <param name="message">What yes and no mean.</param>
    /// <param name="title">The question.</param>
    /// <param name="callback">Hears the answer.</param>
    /// <param name="hideNoButton">Whether it is a notice.</param>
    /// <param name="isPaid">Whether yes costs coins, gems or what they buy. Then only a finger says it, and no key.</param>
    public void Show(string yesLabel, string noLabel, string message, string title, Action<bool>? callback, bool hideNoButton, bool isPaid = false)
    {
        YesButton.Get<PressedBy>()!.Enabled = !isPaid;
        YesLabel.Text = yesLabel;
        NoLabel.Text = noLabel;
        Message.Text = message;
        Title.Text = title;
        _callback = callback;
        NoButton.Owner.Active = QuestionSign.Active = !hideNoButton;
        NoticeSign.Active = hideNoButton;
    }

    public void OnYesClick() => Callback(accepted: true);

    public void OnNoClick() => Callback(accepted: false);

    private void Callback(bool accepted)
    {
        PopupManager.Instance.Close<GenericConfirmationPopup>();
        _callback?.Invoke(accepted);
    }
}
