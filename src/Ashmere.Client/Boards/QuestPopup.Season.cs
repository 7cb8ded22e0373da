namespace Ashmere.UX.Popup;

/// <summary>What a season brings at its end, and how the next one begins.</summary>
public sealed partial class QuestPopup
{
    /// <summary>The preference that remembers which season was introduced last.</summary>
    public const string IntroducedSeasonKey = "QuestBoardSeasonsIntroShownLastForSeason";

    /// <summary>From a season's end until its reward was seen: only then the next one is introduced.</summary>
    private bool _endsSeason;

    private bool IsBusyElsewhere => StoryManager.Instance.HasOngoingTutorial() || _guildController.IsTutorialGuild();

    private bool OpenSeasonEndPopupIfNeeded()
    {
        if (IsBusyElsewhere || !_guildController.HasPendingQuestSeasonEndReward())
            return false;
        _endsSeason = true;
        PopupManager.Instance.Open<QuestSeasonEndPopup>(PopupManager.OpenFlags.SortOnTop, popup =>
            popup.Init(_guildController, () => WaitForRewardAndOpenPopup(0, () =>
            {
                _endsSeason = false;
                OpenSeasonIntroPopupIfNeeded();
            })));
        return true;
    }

    private void OpenSeasonIntroPopupIfNeeded()
    {
        if (_endsSeason || IsBusyElsewhere || _controller.GuildQuest is not { SeasonId: { Length: > 0 } season } board || !board.IsRunning(_controller.Pipeline.Time))
            return;
        var preferences = World.Use<Preferences>();
        if (preferences.GetText(IntroducedSeasonKey) == season)
            return;
        preferences.Set(IntroducedSeasonKey, season);
        PopupManager.Instance.Open<QuestBoardSeasonsIntroPopup>(
            PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive, popup => popup.Init(_controller.Pipeline));
    }
}
