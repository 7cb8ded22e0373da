namespace Ashmere.StoryEngine;

/// <summary>On the sheet of the first nest: whoever brings the wrong weapon is led to the right one.</summary>
public sealed class WeaponChangeContextualTutorial : ScriptedChapter
{
    /// <summary>The sheet grows with the choice of weapons. The words rise as well, or they would cover its title.</summary>
    private const float AboveChoice = -300;

    private bool _combatEntryEnabled;

    private static bool IsChoiceOpen => PopupManager.Instance.GetFromCache<MapEncounterPopup>() is { Selector.Owner.ActiveInHierarchy: true };

    private static string Weapon => Ged.Instance.GetFTUEConfig<string>("FTUE.WeaponChangeId");

    /// <summary>Nobody is made to take a weaker one than he has.</summary>
    private static bool HasGoodWeapon =>
        Player.CurrentWeaponId == Weapon || Player.GetPowerLevel(Player.CurrentWeaponId, Ged.Instance) > Player.GetPowerLevel(Weapon, Ged.Instance);

    public override bool IsEnabled(GameFeature feature) => feature switch
    {
        GameFeature.AllowMissionSelect or GameFeature.NavigateToPlayerProfile or GameFeature.ReportLocation or GameFeature.AllowStashSelect
            or GameFeature.AllowSafehouseSelect or GameFeature.MapLookAround or GameFeature.AllowMapOrientationModes or GameFeature.AndroidBackButton
            or GameFeature.FarhavenButtonActive or GameFeature.RallyFlagButtonActive or GameFeature.Flare or GameFeature.ARCombatAvailable
            or GameFeature.AllowInspectorEnter or GameFeature.MapBackgroundClick or GameFeature.ShelfViewIsCloseable or GameFeature.MissionLevelVisible => false,
        _ => IsUnlocked(feature),
    };

    public override object? GetRigParameter(RiggedFeature feature) => feature switch
    {
        RiggedFeature.OnlyAllowItemWithId or RiggedFeature.SortCompanionOnTop => Weapon,
        RiggedFeature.DisableCombatEntry when !_combatEntryEnabled => true,
        RiggedFeature.DisableHeroSelect => true,
        _ => null,
    };

    protected override IEnumerator Script()
    {
        _combatEntryEnabled = false;
        yield return null;
        // Whoever closes the sheet is led to the nest again; whoever fights goes on.
        yield return While(PopupManager.Instance.IsOpen<MapEncounterPopup>, TakeAlong());
        if (Story.IsCheckpointPassed(Checkpoint.WeaponChangeTutorialCompleted))
            Story.BeginChapter<WaitForCombat104>();
        else
            Story.BeginChapter<WaitForWeaponChange>();
    }

    private IEnumerator TakeAlong()
    {
        if (HasGoodWeapon)
        {
            // It keeps nobody from going.
            Say("FTUE.Map_101.Infestation_Good_Weapon");
        }
        else
        {
            PointAt(HighlightTarget.WeaponCard);
            Say("FTUE.Map_101.Infestation_Bad_Weapon");
            yield return UntilWithReminder((e, _) => e == GameEvent.EnterWeaponSelection, () => Say("FTUE.Map_101.Infestation_Go_To_Collection"));
            Say("FTUE.Map_101.Infestation_Change_Weapon", below: AboveChoice);
            yield return PointAtSoon(HighlightTarget.OwnedItemCard);
            // Whoever leaves the choice is led there again.
            PointAt(() => Story.FindTrackable(HighlightTarget.OwnedItemCard) ?? (IsChoiceOpen ? null : Story.FindTrackable(HighlightTarget.WeaponCard)));
            yield return Until((e, parameters) => e == GameEvent.WeaponHeroChange && parameters is string id && id == Weapon, StopTalking);
            if (Story.HasOngoingFTUE())
                Record(FTUEAnalyticsSteps.WeaponChange);
        }

        StopPointing();
        if (HasGoodWeapon)
            Story.MarkCheckpoint(Checkpoint.WeaponChangeTutorialCompleted);
        yield return null;
        _combatEntryEnabled = true;
        PointAt(HighlightTarget.FightButton);
        yield return Until(GameEvent.OnFightButtonClick, () => Loadout.Release(ItemType.Weapon));
    }
}
