using System.Collections;
using Ashmere.Model;
using Ashmere.Model.Content;

namespace Ashmere.StoryEngine;

/// <summary>Back at the board: what the fights have brought the guild, and what the guild pays for it.</summary>
public sealed class GuildBoard103 : BoardChapter
{
    private bool _playerWillLevelUp;

    public override bool IsEnabled(GameFeature feature) => feature switch
    {
        GameFeature.MasterTopHudUI => !_playerWillLevelUp,
        GameFeature.AllowInspectorEnter => false,
        _ => base.IsEnabled(feature),
    };

    public override object? GetRigParameter(RiggedFeature feature) => feature switch
    {
        RiggedFeature.ChallengeEndOverlayDisabled => true,
        RiggedFeature.DisableItemDetailsForRewards => false,
        _ => null,
    };

    public override void Event(GameEvent e, object? parameters)
    {
        if (e is not (GameEvent.LevelUpPopupOpened or GameEvent.LevelUpPopupClosed) || parameters is not ushort level)
            return;
        _playerWillLevelUp = e == GameEvent.LevelUpPopupOpened;
        if (level == 3)
            Record(_playerWillLevelUp ? FTUEAnalyticsSteps.LevelUpLevel3 : FTUEAnalyticsSteps.Level3Reward);
    }

    protected override IEnumerator Script()
    {
        _playerWillLevelUp = true;
        StopPointing();
        Story.MarkCheckpoint(Checkpoint.GuildBoardProgressContextTutorialStarted);
        yield return null;
        // Whoever has nothing to collect has learned it all the same.
        Story.MarkCheckpoint(Checkpoint.GuildBoardTutorialCompleted);
        Story.BeginChapter<TutorialEndLoop>();
    }
}
