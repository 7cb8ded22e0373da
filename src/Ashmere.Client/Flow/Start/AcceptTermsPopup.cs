namespace Ashmere.UX.Popup;

/// <summary>Asks a new player to accept the terms of use and the privacy policy.</summary>
public sealed class AcceptTermsPopup : PopupBase
{
    private Action? _onAccepted;

    public UiButton AcceptButton { get; set; } = null!;

    public TextMeshLink Links { get; set; } = null!;

    public void Init(Action onAccepted) => _onAccepted = onAccepted;

    public override void OnOpen()
    {
        base.OnOpen();
        Links.Init(new Dictionary<string, Action> { ["tos"] = LegalLinks.OpenTermsOfService, ["privacy"] = LegalLinks.OpenPrivacyPolicy });
        AcceptButton.Clicked.Clear();
        AcceptButton.Clicked.Listen(Accept);
    }

    private void Accept()
    {
        _onAccepted?.Invoke();
        PopupManager.Instance.Close(this);
    }
}
