namespace Ashmere.StoryEngine;

/// <summary>Free roam is open.</summary>
public sealed class NewFreeRoamModeAddedContextTutorial : FreeRoamTutorial
{
    protected override IEnumerator Script()
    {
        CloseSheets();
        var read = Until((_, _) => false);
        PopupManager.Instance.Open<FreeRoamUnlockedPopUp>(PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive, popup => popup.Initialize(() =>
        {
            read.Advance();
            PopupManager.Instance.Close(popup);
        }));
        yield return read;
        Story.MarkCheckpoint(Checkpoint.NewFreeRoamModeAddedCompleted);
        Story.BeginChapter<FreeRoamReminderContextTutorial>();
    }
}
