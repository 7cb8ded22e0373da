namespace Ashmere.UX;

/// <summary>Carries the <see cref="UX.TopFeed"/> over everything else. Whoever first has something to say opens it.</summary>
public sealed class MessageFeedPopup : PopupBase
{
    public TopFeed TopFeed { get; set; } = null!;

    /// <summary>For whoever doesn't want to be taught now.</summary>
    public UiButton ContextTutorialAbortButton { get; set; } = null!;

    public override void OnClose()
    {
        TopFeed.Clear();
        base.OnClose();
    }

    protected override void OnStart()
    {
        base.OnStart();
        ContextTutorialAbortButton.Clicked.Listen(() => StoryManager.Instance.Event(GameEvent.AbortContextTutorial, null));
    }
}
