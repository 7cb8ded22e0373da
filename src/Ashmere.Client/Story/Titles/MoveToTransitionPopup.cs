namespace Ashmere.UX.Popup;

/// <summary>The story brings the player to another place.</summary>
public sealed class MoveToTransitionPopup : PopupBase
{
    public UiButton ContinueButton { get; set; } = null!;

    public UiText FlareUserName { get; set; } = null!;

    public UiText MoveToPlaceName { get; set; } = null!;

    /// <summary>Somebody has lit a flare there.</summary>
    public SceneObject KnownSender { get; set; } = null!;

    public SceneObject UnknownSender { get; set; } = null!;

    public UiImage SenderIcon { get; set; } = null!;

    public void Initialize(string? moveToPlaceName, string? flareInitializedByText, Sprite? senderIcon)
    {
        MoveToPlaceName.Text = moveToPlaceName ?? Localization.Instance.GetText("MoveToTransitionPopup.MoveToUnknownLocation");
        SenderIcon.Owner.Active = senderIcon != null;
        SenderIcon.Sprite = senderIcon;
        KnownSender.Active = flareInitializedByText != null;
        UnknownSender.Active = flareInitializedByText == null;
        FlareUserName.Text = flareInitializedByText ?? "";
    }

    /// <summary>Nobody else is told of it.</summary>
    public override void OnOpen()
    {
    }

    /// <summary>The story waits for it, however the player leaves.</summary>
    public override void OnClose() => StoryManager.Instance.Event(GameEvent.MoveToTransitionPopupContinued, null);

    protected override void OnStart()
    {
        base.OnStart();
        ContinueButton.Clicked.Listen(OnContinueButtonClicked);
    }

    private void OnContinueButtonClicked() => PopupManager.Instance.Close(this);
}
