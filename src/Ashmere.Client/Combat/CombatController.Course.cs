namespace Ashmere.Combat;

using Ashmere.Model.Combat;

// Pause, flight and end.
public sealed partial class CombatController
{
    private const float LastFallSpeed = 0.3f, LastFallSeconds = 0.8f;

    /// <summary>True when the player is to see that the fight rests.</summary>
    public event Action<bool>? PauseChanged;

    /// <param name="ignoreTimeScaleChange">What doesn't belong to the fight's model goes on.</param>
    public void Pause(bool pause, bool ignoreTimeScaleChange, bool showPopupWhenPaused)
    {
        if (_combat == null || _combatEnded)
            return;
        // What comes over a fight that the player has paused would have no end.
        if (pause && ignoreTimeScaleChange)
            World.Clock.Scale = 1;
        if (_combat.Paused == pause)
            return;
        World.Clock.Scale = pause && !ignoreTimeScaleChange ? 0 : 1;
        SetAtWork(_aliveRotlings, !pause);
        ToggleCompanions(!pause);
        SetAtWork(_humanEnemies, !pause);
        // Nobody aims then, and the lens would lie over the menu. A finger that still holds it brings it back.
        if (pause)
            OnDisableScopeZoom();
        _pipeline.ExecuteCommand(new PauseCombatCommand(_combat, pause));
        PauseChanged?.Invoke(pause && showPopupWhenPaused);
    }

    public void ToggleCompanions(bool atWork) => SetAtWork(_companions, atWork);

    /// <summary>Who has left his ground has to come back first.</summary>
    public void OnPauseClicked()
    {
        if (!_outsidePlayerBounds)
            Pause(!_combat.Paused, ignoreTimeScaleChange: false, showPopupWhenPaused: true);
    }

    public void OnFleeClicked() => StartRoutine(Flee());

    /// <param name="delay">Real seconds until the game goes elsewhere.</param>
    public void EndCombat(float delay)
    {
        // One blast may fell the last two raiders, and a grenade still flies when the player is dead.
        if (_combatEnded)
            return;
        _combatEnded = true;
        foreach (var hud in CompanionHUDs)
            hud.Owner.Active = false;
        _throwableAimController.Cancel();
        CombatEnded?.Invoke();
        World.Clock.Scale = 1;
        _arController?.OutsideBoundsHandler -= OnAROutsideBoundsChanged;
        StartRoutine(End(delay));
        StartRoutine(EndScreenRecordingRoutine(delay));
    }

    private static void SetAtWork<T>(List<T> views, bool atWork) where T : CombatActorView
    {
        foreach (var view in views)
            view.Enabled = atWork;
    }

    private IEnumerator Flee()
    {
        if (_combatEnded)
            yield break;
        // Whoever turns to another window now must not stop the clock of what comes after the fight.
        _combatEnded = true;
        World.Clock.Scale = 1;
        foreach (var rotling in _aliveRotlings)
            rotling.OnActorFledCombat();
        LowerWeapons();
        _pipeline.ExecuteCommand(new SetFleeCommand(_combat));
        ResetProps();
        yield return null;
        CombatOver?.Invoke();
    }

    private IEnumerator End(float delay)
    {
        if (delay > 0)
        {
            // Whoever falls last takes his time.
            World.Clock.Scale = LastFallSpeed;
            yield return Wait.RealSeconds(LastFallSeconds);
            World.Clock.Scale = 1;
            yield return Wait.RealSeconds(delay - LastFallSeconds);
        }

        foreach (var rotling in _aliveRotlings)
        {
            if (!_combat.PlayerActor.IsAlive)
                rotling.OnActorLostCombat();
            rotling.Target = null;
            rotling.RotlingAttack -= OnRotlingAttack;
        }

        LowerWeapons();
        ResetProps();
        yield return null;
        CombatOver?.Invoke();
    }

    /// <summary>Nobody shoots on behind the sheet with the result.</summary>
    private void LowerWeapons()
    {
        foreach (var hero in _humanEnemies.Concat(_companions))
            hero.Target = null;
    }

    private void ResetProps()
    {
        foreach (var prop in _props.Values)
        {
            prop.GetAllBelow<CombatAnimatedPropView>().ForEach(part => part.ResetProp());
            foreach (var shadow in prop.GetAllBelow<CombatPropBlobShadowView>())
                shadow.ReturnToOriginalParent();
        }
    }
}
