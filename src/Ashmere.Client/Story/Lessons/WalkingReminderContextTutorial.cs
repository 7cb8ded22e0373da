namespace Ashmere.StoryEngine;

/// <summary>Nothing is left to do here, but a few streets further on there is.</summary>
public sealed class WalkingReminderContextTutorial : ContextTutorial
{
    protected override IEnumerator Script()
    {
        var closed = Until((_, _) => false);
        PopupManager.Instance.Open<WalkingPopup>(
            PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive, popup => popup.Init(Story.Pipeline!, closed.Advance));
        yield return closed;
        Story.GlobalState!.MapSessionState.ShowWalkingReminder = false;
        Story.MarkCheckpoint(Checkpoint.WalkingReminderCompleted);
        Story.EndOfStory(true);
    }
}
