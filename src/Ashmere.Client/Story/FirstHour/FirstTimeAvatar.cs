namespace Ashmere.StoryEngine;

/// <summary>The player chooses a face.</summary>
public sealed class FirstTimeAvatar : ScriptedChapter
{
    /// <summary>Only what keeps the map behind it where the player is.</summary>
    public override bool IsEnabled(GameFeature feature) => feature is GameFeature.MapUpdates or GameFeature.MapMovement;

    public override object? GetRigParameter(RiggedFeature feature) =>
        feature is RiggedFeature.UseTutorialAvatarSelect or RiggedFeature.ChallengeEndOverlayDisabled or RiggedFeature.StartupStateQuests ? true : null;

    protected override IEnumerator Script()
    {
        yield return null;
        PortraitSelectionPopup? windows = null;
        if (PortraitSelectionPopup.FindHeroes().Count > 0)
        {
            var chosen = Until(GameEvent.PortraitSelectionPopupClosed, () => Record(FTUEAnalyticsSteps.Avatar101Completed));
            PopupManager.Instance.Open<PortraitSelectionPopup>(PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive | PopupManager.OpenFlags.ForceKeepOpen, popup =>
            {
                popup.Init(Story.GlobalState!.PlayerInfoController!);
                Record(FTUEAnalyticsSteps.Avatar101Intro);
                windows = popup;
            });
            while (windows == null)
                yield return null;
            Say("FTUE.Avatar_101.Intro", below: -345);
            yield return chosen;
        }

        StopTalking();
        Story.MarkCheckpoint(Checkpoint.FirstTimeAvatar);
        // The next lesson points at the board behind them.
        while (windows is { Visible: true })
            yield return null;
        Story.BeginChapter<GuildBoard102>();
    }
}
