namespace Ashmere.StoryEngine;

/// <summary>Before a fight: somebody else can come along. Whoever closes the sheet gives it up.</summary>
public sealed class HeroChangeContextTutorial : ContextTutorial
{
    private bool _combatEntryEnabled;

    internal static string HeroId => Ged.Instance.GetConfig<string>("Tutorial.HeroChangeTutorial.HeroRequired");

    protected override ReadOnlySpan<GameFeature> Closed =>
    [
        GameFeature.NavigateToPlayerProfile, GameFeature.ReportLocation, GameFeature.AllowMissionSelect, GameFeature.AllowStashSelect, GameFeature.AllowSafehouseSelect,
        GameFeature.AndroidBackButton, GameFeature.FarhavenButtonActive, GameFeature.RallyFlagButtonActive, GameFeature.Flare, GameFeature.ARCombatAvailable,
        GameFeature.AllowInspectorEnter,
    ];

    public override object? GetRigParameter(RiggedFeature feature) => feature switch
    {
        RiggedFeature.OnlyAllowItemWithId or RiggedFeature.OnlyAllowHeroChoiceWithId or RiggedFeature.SortCompanionOnTop => HeroId,
        RiggedFeature.DisableCombatEntry when !_combatEntryEnabled => true,
        RiggedFeature.DisableWeaponSelect => true,
        _ => null,
    };

    public override void Event(GameEvent e, object? parameters)
    {
        if (e == GameEvent.AbortContextTutorial)
            PopupManager.Instance.Close<MapEncounterPopup>();
    }

    protected override IEnumerator Script()
    {
        _combatEntryEnabled = false;
        PopupManager.Instance.Get<MainHUD>(hud => hud.HideSurvivorTooltip());
        yield return null;
        yield return While(PopupManager.Instance.IsOpen<MapEncounterPopup>, ChangeHero());
        End();
    }

    private IEnumerator ChangeHero()
    {
        PointAt(HighlightTarget.HeroCard);
        Explain("Tutorial.HeroChange.ChangeCompanion.Intro", proceedArrow: false);
        yield return UntilWithReminder(
            (e, _) => e == GameEvent.EnterHeroSelection, () => Explain("Tutorial.HeroChange.ChangeCompanion.Prompt", proceedArrow: false));
        StopTalking();
        PointAt(HighlightTarget.OwnedItemCard);
        yield return UntilWithReminder(
            (e, parameters) => e == GameEvent.WeaponHeroChange && parameters is string id && id == HeroId,
            () => Explain("Tutorial.HeroChange.HeroSelect.Prompt", proceedArrow: false));
        Story.MarkCheckpoint(Checkpoint.HeroChangeTutorialCompleted);
        StopTalking();
        yield return null;
        PointAt(HighlightTarget.FightButton);
        _combatEntryEnabled = true;
        yield return Until(GameEvent.OnFightButtonClick, () => Loadout.Release(ItemType.Hero));
    }
}
