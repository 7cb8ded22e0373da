using System.Collections;
using Ashmere.Model;
using Ashmere.Model.Content;
using Ashmere.UX;
using Ashmere.UX.Popup;
using Korvane.Sdk.UX.Popup;

namespace Ashmere.StoryEngine;

/// <summary>Before a fight: somebody else can come along. Whoever closes the sheet gives it up.</summary>
public sealed class HeroChangeContextTutorial : ContextTutorial
{
    private bool _combatEntryEnabled, _abortTutorial;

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
        if (e == GameEvent.PopUpClosed && parameters is MapEncounterPopup)
            AbortTutorial();
    }

    public void AbortTutorial()
    {
        if (_abortTutorial)
            return;
        _abortTutorial = true;
        End();
        Waiting.Advance();
    }

    protected override IEnumerator Script()
    {
        (_combatEntryEnabled, _abortTutorial) = (false, false);
        PopupManager.Instance.Get<MainHUD>(hud => hud.HideSurvivorTooltip());
        yield return null;
        if (!_abortTutorial)
        {
            PointAt(HighlightTarget.HeroCard);
            Explain("Tutorial.HeroChange.ChangeCompanion.Intro", proceedArrow: false);
            yield return UntilWithReminder("Tutorial.HeroChange.ChangeCompanion.Prompt", (e, _) => e == GameEvent.EnterHeroSelection);
        }

        if (!_abortTutorial)
        {
            StopTalking();
            yield return PointAtSoon(HighlightTarget.OwnedItemCard);
            yield return UntilWithReminder(
                "Tutorial.HeroChange.HeroSelect.Prompt", (e, parameters) => e == GameEvent.WeaponHeroChange && parameters is string id && id == HeroId);
        }

        if (_abortTutorial)
            yield break;
        Story.MarkCheckpoint(Checkpoint.HeroChangeTutorialCompleted);
        StopTalking();
        yield return null;
        PointAt(HighlightTarget.FightButton);
        _combatEntryEnabled = true;
        yield return Until(GameEvent.OnFightButtonClick);
        if (!_abortTutorial)
            End();
    }

    /// <summary>Whoever does something else is told once more.</summary>
    private WaitStoryEvent UntilWithReminder(string reminder, Func<GameEvent, object?, bool> isExpected)
    {
        bool isReminded = false;
        return Until((e, parameters) =>
        {
            if (_abortTutorial || isExpected(e, parameters))
                return true;
            if (!isReminded && e == GameEvent.AdvanceSequence)
                Explain(reminder, proceedArrow: false);
            isReminded |= e == GameEvent.AdvanceSequence;
            return false;
        });
    }
}
