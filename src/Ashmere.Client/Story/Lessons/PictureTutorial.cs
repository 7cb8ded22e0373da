namespace Ashmere.StoryEngine;

/// <summary>A few pictures say it all.</summary>
public abstract class PictureTutorial(SimpleTutorialType type, string checkpoint) : ContextTutorial
{
    protected override IEnumerator Script()
    {
        PopupManager.Instance.Open<SimpleTutorialPopup>(PopupManager.OpenFlags.SortOnTop, popup => popup.Init(type));
        yield return Until(GameEvent.SimpleTutorialCloseClicked);
        Story.MarkCheckpoint(checkpoint);
        Story.EndOfStory(true);
    }
}
