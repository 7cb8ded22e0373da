namespace Ashmere.StoryEngine;

using Korvane.Sdk.Logging;

/// <summary>The first modification of a weapon is free.</summary>
public sealed class TalentContextTutorial : ScriptedChapter
{
    private static readonly ILog s_log = LogManager.GetLogger<TalentContextTutorial>();

    private bool _inspectorEntered, _talentLeveledUp, _talentLevelUpEnabled;
    private string _freeTalent = "";

    /// <summary>A weapon, or a hero.</summary>
    private static string AllowedItemId => Ged.Instance.GetConfig<string>("Talents.TutorialRequiredWeapon");

    private static bool IsAmongCards => PopupManager.Instance.IsOpen<CollectionPopup>();

    private string AllowedTalentId => field ??= FindTalent();

    public override bool IsEnabled(GameFeature feature) => feature switch
    {
        GameFeature.MasterNavigationUI => !IsAmongCards,
        GameFeature.NavigateToCollection or GameFeature.MapLookAround or GameFeature.BuildingFlatteningActive or GameFeature.UnlockShop
            or GameFeature.CloseAbilityMenu => true,
        GameFeature.LevelUpTalent => _talentLevelUpEnabled,
        _ => false,
    };

    public override object? GetRigParameter(RiggedFeature feature) => feature switch
    {
        RiggedFeature.PreventItemDetailsExit or RiggedFeature.DisableCombatEntry => true,
        RiggedFeature.OnlyAllowItemWithId => AllowedItemId,
        RiggedFeature.TutorialTalentAvailable when !_talentLeveledUp => _freeTalent,
        RiggedFeature.OnlyAllowTalentWithId => AllowedTalentId,
        RiggedFeature.CollectionTabOpened => "AllTab",
        _ => null,
    };

    public override void Event(GameEvent e, object? parameters)
    {
        _talentLeveledUp |= e == GameEvent.UpgradeTalent;
        _inspectorEntered |= e == GameEvent.EnterItemInspector;
        if (e == GameEvent.EnterCollection)
            Story.Event(GameEvent.Ping, null);
    }

    protected override IEnumerator Script()
    {
        (_inspectorEntered, _talentLeveledUp, _talentLevelUpEnabled) = (false, false, false);
        _freeTalent = Story.GetAvailableTutorialTalentTokenId();
        SayOnRadio("Tutorial.Talent.NewIntro");
        yield return Until((e, _) => e is GameEvent.AdvanceSequence or GameEvent.EnterCollection);
        // Whoever goes back to the map is led to his cards anew.
        while (!_inspectorEntered)
            yield return IsAmongCards ? ChooseCard() : OpenCards();

        StopPointing();
        SayOnRadio("Tutorial.Talent.UpgradeTokens", below: BelowCard);
        yield return Until(GameEvent.AdvanceSequence);
        PointAt(HighlightTarget.TalentItemButton);
        SayOnRadio("Tutorial.Talent.FreeToken", proceedArrow: false, below: BelowCard);
        yield return Until(GameEvent.ShowTalentTooltip, StopPointing);
        Explain("Tutorial.Talent.Tooltip", proceedArrow: true, below: BelowCard);
        yield return Until(GameEvent.AdvanceSequence);
        _talentLevelUpEnabled = true;
        Story.Event(GameEvent.Ping, null);
        if (!_talentLeveledUp)
        {
            PointAt(HighlightTarget.UpgradeTalentButton);
            SayOnRadio("Tutorial.Talent.UpgradeWeapon", proceedArrow: false, below: BelowCard);
            yield return Until(GameEvent.UpgradeTalent);
        }

        Story.MarkCheckpoint(Checkpoint.TalentTutorialCompleted);
        StopPointing();
        SayOnRadio("Tutorial.Talent.WellDone", below: BelowCard);
        yield return Until(GameEvent.AdvanceSequence);
        SayOnRadio("Tutorial.Talent.WrapItUp", below: BelowCard);
        yield return Until(GameEvent.AdvanceSequence);
        StopTalking();
        Story.EndOfStory(true);
    }

    private IEnumerator OpenCards()
    {
        PointAt(HighlightTarget.CollectionTab);
        SayOnRadio("Tutorial.Talent.EnterCollection", proceedArrow: false);
        yield return Until(GameEvent.EnterCollection, StopPointing);
    }

    private IEnumerator ChooseCard()
    {
        Explain("Tutorial.Talent.TapOnCard", proceedArrow: false, below: BelowFirstCards);
        PointAt(HighlightTarget.OwnedItemCard);
        yield return Until(GameEvent.EnterItemInspector, isSo: () => !IsAmongCards);
    }

    private static string FindTalent()
    {
        if (Ged.Instance.Find<Weapon>(AllowedItemId) is { } weapon)
            return weapon.Talents?.FirstOrDefault()?.TalentType?.Id ?? "";
        if (Ged.Instance.Find<Hero>(AllowedItemId) is { } hero)
            return hero.Talents?.FirstOrDefault()?.TalentType?.Id ?? "";
        s_log.Error(() => $"No weapon nor hero found with id: {AllowedItemId}");
        return "";
    }
}
