namespace Ashmere.UX.Popup;

/// <summary>Explains one thing in a few pictures.</summary>
public sealed class SimpleTutorialPopup : PopupBase
{
    private SimpleTutorialController[]? _cards;

    public UiButton CloseButton { get; set; } = null!;

    public void Init(SimpleTutorialType tutorialType)
    {
        foreach (var card in _cards ??= [.. Owner.GetAllBelow<SimpleTutorialController>(includeInactive: true)])
            card.Owner.Active = card.TutorialType == tutorialType;
    }

    /// <summary>The lesson waits for it, however the player leaves.</summary>
    public override void OnClose()
    {
        base.OnClose();
        StoryManager.Instance.Event(GameEvent.SimpleTutorialCloseClicked, null);
    }

    protected override void OnStart()
    {
        base.OnStart();
        CloseButton.Clicked.Listen(() => PopupManager.Instance.Close(this));
    }
}
