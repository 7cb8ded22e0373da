namespace Ashmere.StoryEngine;

/// <summary>
/// Among the cards of a reward are some that can be raised: one after the other, until none is left. Whoever has learned how
/// may leave the others for later.
/// </summary>
public sealed class CardUpgradeContextTutorial : ScriptedChapter
{
    private bool _preventItemDetailsExit;
    private string? _currentUpgradeableItemId;

    /// <summary>Those of a card that the player looks at.</summary>
    private static ItemDetailsPopup? Details => PopupManager.Instance.GetFromCache<ItemDetailsPopup>() is { State: PopupBase.PopupState.Open } details ? details : null;

    public override bool IsEnabled(GameFeature feature) => feature switch
    {
        GameFeature.ExitPopup => !_preventItemDetailsExit,
        GameFeature.ExitGacha => Story.IsCheckpointPassed(Checkpoint.CardUpgradeTutorialCompleted),
        GameFeature.MasterNavigationUI or GameFeature.NavigateToPlayerProfile or GameFeature.ItemDetailsNextPrev
            or GameFeature.AllowInspectorEnter or GameFeature.MissionLevelVisible => false,
        _ => IsUnlocked(feature),
    };

    public override object? GetRigParameter(RiggedFeature feature) => feature switch
    {
        RiggedFeature.PreventItemDetailsExit when _preventItemDetailsExit => true,
        RiggedFeature.OnlyAllowItemWithId => _currentUpgradeableItemId,
        RiggedFeature.HighlightUpgradeableCards or RiggedFeature.DisallowEntryToNonUpgradeableGachaCards => true,
        _ => null,
    };

    /// <summary>The card that is to be tapped next.</summary>
    public ITrackable? FindExpectedTrackable() => string.IsNullOrEmpty(_currentUpgradeableItemId) ? null : Story.FindTrackable(HighlightTarget.UpgradeableGachaCard);

    protected override IEnumerator Script()
    {
        _preventItemDetailsExit = false;
        // Whoever has raised cards by himself needs no words, and may leave.
        if (Player.Inventory.Exists(item => item.Level > 1) && !Story.IsCheckpointPassed(Checkpoint.CardUpgradeTutorialCompleted))
            Story.MarkCheckpoint(Checkpoint.CardUpgradeTutorialCompleted);
        // Whoever closes the reward has left the lesson, whatever it waits for.
        yield return While(PopupManager.Instance.IsOpen<RewardPopup>, RaiseAll(PopupManager.Instance.GetFromCache<RewardPopup>()!));
        Story.EndOfStory(true);
        if (Story.IsAnyCheckpointPassed([Checkpoint.GuildBoardTutorialCompleted, Checkpoint.GuildBoardProgressContextTutorialStarted, Checkpoint.TutorialIntroCompleted]))
            yield break;
        // Whoever got out of the reward without it learns it from his collection.
        if (Story.IsCheckpointPassed(Checkpoint.CardUpgradeTutorialCompleted))
            Story.BeginChapter<GuildBoard103>();
        else
            Story.BeginChapter<CardUpgradeFromCollectionTutorial>();
    }

    private IEnumerator RaiseAll(RewardPopup reward)
    {
        // No card answers before.
        yield return Until(GameEvent.GachaOpenAnimationCompleted);
        while (true)
        {
            // Cards fly to their places first.
            while (!((IGachaCardManager)reward).IsDetailsViewAvailable() || PopupManager.Instance.FindTopmostPopup() != reward)
                yield return null;
            reward.RefreshViewModel();
            _currentUpgradeableItemId = reward.GetFirstUpgradeableItemId();
            yield return null;
            Story.Event(GameEvent.Ping, null);
            if (FindExpectedTrackable() == null)
                yield break;
            yield return Raise();
        }
    }

    /// <summary>Only the first one needs words.</summary>
    private IEnumerator Raise()
    {
        var isExplained = Story.IsCheckpointPassed(Checkpoint.CardUpgradeTutorialCompleted);
        _preventItemDetailsExit = true;
        PointAt(FindExpectedTrackable);
        RecordInFirstHour(FTUEAnalyticsSteps.CardUpgradeHint01);
        if (!isExplained)
            Explain("Tutorial.CardUpgrade.ViewCard", proceedArrow: false, below: BelowReward);
        var isLeft = false;
        yield return Until(
            (e, parameters) => (isLeft = e == GameEvent.GachaCardOpened)
                || (e == GameEvent.GachaCardClicked && parameters is GachaCardBehaviour clicked && clicked.ItemId == _currentUpgradeableItemId),
            StopPointing, () => Details != null);
        if (isLeft)
        {
            StopTalking();
            yield break;
        }

        while (Details == null)
            yield return null;
        if (!isExplained)
        {
            Explain("Tutorial.CardUpgrade.ExplainUpgrade", proceedArrow: true, below: BelowCard);
            yield return Until((e, _) => e is GameEvent.UpgradeWeapon or GameEvent.AdvanceSequence);
        }

        var words = "Tutorial.CardUpgrade.UpgradeCard";
        while (Details?.CanUpgrade() != false)
        {
            yield return null;
            if (!PointAt(HighlightTarget.UpgradeButton))
                continue;
            RecordInFirstHour(FTUEAnalyticsSteps.CardUpgradeHint02);
            if (!isExplained)
                Explain(words, proceedArrow: false, below: BelowCard);
            yield return Until(GameEvent.UpgradeWeapon);
            words = "Tutorial.CardUpgrade.UpgradeAgain";
            yield return Celebrate();
        }

        Story.MarkCheckpoint(Checkpoint.CardUpgradeTutorialCompleted);
        StopPointing();
        if (!isExplained)
        {
            RecordInFirstHour(FTUEAnalyticsSteps.CardUpgradeHintCompleted);
            Explain("Tutorial.CardUpgrade.ExplainExperience", proceedArrow: true, below: BelowCard);
            yield return Until(GameEvent.AdvanceSequence);
        }

        _preventItemDetailsExit = false;
        Story.Event(GameEvent.Ping, null);
        PointAt(HighlightTarget.ExitButton);
        StopTalking();
        yield return Until((e, _) => e is GameEvent.ExitItemInspector or GameEvent.ItemInspectorClosed or GameEvent.EnterShop, StopPointing);
    }

    /// <summary>Whoever has done what he was told sees what it brought.</summary>
    private static IEnumerator Celebrate()
    {
        StopPointing();
        StopTalking();
        while (Details is { IsCelebrating: true })
            yield return null;
    }

    private static void RecordInFirstHour(FTUEAnalyticsSteps step)
    {
        if (Story.HasOngoingFTUE())
            Record(step);
    }
}
