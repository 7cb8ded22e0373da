namespace Ashmere.UX.Popup;

/// <summary>The player has done everything once.</summary>
public sealed class TutorialEndPopup : PopupBase
{
    public UiButton AcceptButton { get; set; } = null!;

    /// <summary>There is only one answer.</summary>
    public override bool TakeBackButton()
    {
        OnAccept();
        return true;
    }

    protected override void OnStart()
    {
        base.OnStart();
        AcceptButton.Clicked.Listen(OnAccept);
    }

    private void OnAccept()
    {
        StoryManager.Instance.Event(GameEvent.OnTutorialEndPopupAcceptClicked, null);
        PopupManager.Instance.Close(this);
    }
}
