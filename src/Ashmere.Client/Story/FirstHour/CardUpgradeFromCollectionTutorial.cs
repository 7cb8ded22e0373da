namespace Ashmere.StoryEngine;

/// <summary>The same for whoever left the game before the reward was looked at: the card lies in the collection.</summary>
public sealed class CardUpgradeFromCollectionTutorial : MapChapter
{
    private string? _allowedItemId;
    private bool _enteredItemInspection = true;

    /// <summary>The first card that is ready; null when there is none.</summary>
    public string? AllowedItemID =>
        _allowedItemId ??= Player.Inventory.Find(item => Ged.Instance.Get<Item>(item.Id).Type is ItemType.Hero or ItemType.Weapon && CanRaise(item))?.Id;

    public override bool IsEnabled(GameFeature feature) => feature switch
    {
        GameFeature.MasterNavigationUI => _enteredItemInspection,
        GameFeature.ExitPopup or GameFeature.ExitGacha => true,
        GameFeature.NavigateToPlayerProfile or GameFeature.SuggestMission or GameFeature.ItemDetailsNextPrev
            or GameFeature.MissionLevelVisible => false,
        _ => IsUnlocked(feature),
    };

    public override object? GetRigParameter(RiggedFeature feature) => feature switch
    {
        RiggedFeature.OnlyAllowItemWithId => AllowedItemID,
        RiggedFeature.DisableCombatEntry or RiggedFeature.HighlightUpgradeableCards or RiggedFeature.DisallowEntryToNonUpgradeableGachaCards => true,
        RiggedFeature.CollectionTabOpened => "AllTab",
        _ => null,
    };

    public override void Event(GameEvent e, object? parameters)
    {
        base.Event(e, parameters);
        if (e != GameEvent.OnFightButtonClick)
            return;
        // The sheet covers the way to the cards.
        PopupManager.Instance.Close<MapEncounterPopup>();
        LessonGuide.Refuse();
    }

    protected override IEnumerator Script()
    {
        (_allowedItemId, _enteredItemInspection) = (null, true);
        yield return UntilMapIsInteractive();
        if (AllowedItemID != null)
            yield return Raise();
        Story.BeginChapter<GuildBoard103>();
    }

    private static bool CanRaise(ItemModel item)
    {
        UpgradeItemHelpers.CanUpgrade(Ged.Instance, Player, item.Id, item.Amount, item.Level, out var enoughCards, out var canUpgrade);
        return enoughCards && canUpgrade;
    }

    private IEnumerator Raise()
    {
        PointAt(HighlightTarget.CollectionTab);
        for (var isRaised = false; !isRaised;)
        {
            yield return Until((e, _) => LeadToCard(e));
            _enteredItemInspection = false;
            // The player may be quicker than the hand.
            var next = Until((e, _) => (isRaised = e == GameEvent.UpgradeWeapon) || e == GameEvent.ItemInspectorClosed);
            yield return PointAtSoon(HighlightTarget.UpgradeButton);
            Record(FTUEAnalyticsSteps.CardUpgradeHint02);
            Explain("Tutorial.CardUpgrade.UpgradeCard", proceedArrow: false, below: BelowCard);
            yield return next;
            if (!isRaised)
                LeaveCard();
        }

        Story.MarkCheckpoint(Checkpoint.CardUpgradeTutorialCompleted);
        Record(FTUEAnalyticsSteps.CardUpgradeHintCompleted);
        StopPointing();
        Explain("Tutorial.CardUpgrade.ExplainExperience", proceedArrow: true, below: BelowCard);
        yield return Until((e, _) => e is GameEvent.AdvanceSequence or GameEvent.ItemInspectorClosed);
        if (PopupManager.Instance.IsOpen<ItemDetailsPopup>())
        {
            StopTalking();
            PointAt(HighlightTarget.ExitButton);
            yield return Until((e, _) => e is GameEvent.ExitItemInspector or GameEvent.ItemInspectorClosed);
        }

        LeaveCard();
        yield return UntilMapIsInteractive();
    }

    /// <summary>Wherever the player goes first.</summary>
    private static bool LeadToCard(GameEvent e)
    {
        if (e == GameEvent.EnterCollection)
            PointAt(HighlightTarget.UpgradeableGachaCard);
        else if (e == GameEvent.MapInteractive)
            PointAt(HighlightTarget.CollectionTab);
        return e == GameEvent.EnterItemInspector;
    }

    private void LeaveCard()
    {
        _enteredItemInspection = true;
        Story.Event(GameEvent.Ping, null);
        StopTalking();
        PointAt(HighlightTarget.UpgradeableGachaCard);
    }
}
