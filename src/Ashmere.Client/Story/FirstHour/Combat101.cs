namespace Ashmere.StoryEngine;

using Ashmere.Combat;

/// <summary>The very first moments: somebody stands in the street, and something stands behind her.</summary>
public sealed class Combat101 : FightChapter
{
    private const string Scene = "Combat101";

    /// <summary>Whoever hasn't shot after these seconds is shown where.</summary>
    private const float Patience = 4;

    /// <summary>Whoever has only tapped somewhere so far hears it again, and so does he whose first hit wasn't enough.</summary>
    private const float PatienceAfterMiss = 1, PatienceAfterHit = 2;

    /// <summary>After these seconds the title comes over the welcome, which would go soon.</summary>
    private const float WelcomeSeconds = 4;

    private int _retries, _kills;
    private bool _shot, _shootingAllowed, _hasHitRotling, _isWelcomed, _isWelcoming;

    public override bool IsEnabled(GameFeature feature) => feature switch
    {
        GameFeature.ExitGacha => true,
        GameFeature.Shoot or GameFeature.AllowPausePopUp => _shootingAllowed,
        GameFeature.CanShowAmmoView => _shot,
        _ => false,
    };

    public override object? GetRigParameter(RiggedFeature feature) => feature switch
    {
        RiggedFeature.StartupStateCombat or RiggedFeature.ForceCombatRetry or RiggedFeature.DisableAutomaticCombatEnd or RiggedFeature.DisableAutomaticFenceBreaking
            or RiggedFeature.DisableAutomaticRotlingIntroduction => true,
        RiggedFeature.WaitForPopupBeforeStateTransition when _isWelcoming => true,
        RiggedFeature.PreterminedRotlingAssets => GetRotlingAssetsForTutorial(),
        _ => null,
    };

    public override void Event(GameEvent e, object? parameters)
    {
        base.Event(e, parameters);
        switch (e)
        {
            case GameEvent.CombatLost:
                _retries++;
                break;
            case GameEvent.Shoot:
                _shot = true;
                StopPointing();
                StopTalking();
                if (parameters != null && !_hasHitRotling)
                {
                    _hasHitRotling = true;
                    Record(FTUEAnalyticsSteps.FirstShot);
                }

                break;
            case GameEvent.RotlingKilled:
                _kills++;
                break;
        }
    }

    public static void SetupCompanion(CombatHeroView companion, CombatSpawnLocation spawnLocation)
    {
        companion.StartCutscene(Scene);
        Place(companion, spawnLocation);
    }

    protected override IEnumerator FightScript()
    {
        (_hasHitRotling, _shot, _shootingAllowed, _kills) = (false, false, false, 0);
        // Only at the first start of all: each one that has to begin here again counts.
        if (!_isWelcomed && Player.Checkpoints.GetAmountPassed(Checkpoint.TutorialIntroStarted) == 1)
        {
            _isWelcomed = _isWelcoming = true;
            PopupManager.Instance.Open<WelcomePopup>(PopupManager.OpenFlags.SortOnTop, null);
            yield return AtMost(WelcomeSeconds, (e, _) => e == GameEvent.WelcomePopupClosed);
        }

        Record(FTUEAnalyticsSteps.SandboxStarted);
        Execute(new EquipWeaponCommand(Player, Tunable("Combat101_Weapon")));
        Execute(new EquipThrowableCommand(Player, Tunable("Combat101_Throwable")));
        Execute(new VisitRegionCommand(Player, Tunable("Combat101_Region")));
        Execute(new EquipCompanionCommand(Player, Tunable("Combat101_Hero")));
        StartMission(Scene, "_Gacha");
        var hasTitle = _retries == 0;
        if (hasTitle)
        {
            PopupManager.Instance.Open<ChapterPopup>(PopupManager.OpenFlags.SortOnTop, popup =>
            {
                popup.SetChapter(Text("FTUE.Chapter_01.title"), Text("FTUE.Chapter_01.subtitle"), 1, showLogo: false, endAnimation: false);
                Record(FTUEAnalyticsSteps.Chapter1Intro);
                _isWelcoming = false;
            });
        }

        yield return Until(GameEvent.EnterCombat);
        yield return While(() => Won == null, Play(hasTitle));
        if (Won == null)
        {
            Record(FTUEAnalyticsSteps.Combat101Cleared);
            Story.BeginChapter<Combat102>();
            yield break;
        }

        // Whoever runs away has to begin again.
        StopPointing();
        StopTalking();
        yield return Until(GameEvent.ExitCombat);
        Story.BeginChapter<Combat101>();
    }

    private IEnumerator Play(bool hasTitle)
    {
        var fight = Fight;
        var companion = fight.CompanionView!;
        var first = fight.Rotlings[0];
        var place = fight.GetSpawnLocationById(Scene)!;
        if (PopupManager.Instance.IsOpen<ChapterPopup>())
            PopupManager.Instance.Get<ChapterPopup>(popup => popup.EndAnimation(1));
        SetupCompanion(companion, place);
        companion.PreventMoving();
        fight.PlayerView.ToggleFPSAvatar(false);
        foreach (var rotling in fight.Rotlings)
        {
            rotling.StartCutscene(Scene);
            Place(rotling, place);
            rotling.ScaleVariation = 0;
        }

        yield return Wait.Seconds(Ged.Instance.GetFTUEConfig<float>("FTUE.Combat101_StartDelay"));
        companion.RemoveWeapon();
        // The title may have gone by now.
        while (PopupManager.Instance.IsOpen<ChapterPopup>())
            yield return null;

        Record(FTUEAnalyticsSteps.Combat101Intro);
        if (hasTitle)
            yield return Wait.Seconds(0.5f);
        _shootingAllowed = true;
        SayOnScene("FTUE.Combat_101.Intro", CompanionPlace());
        if (!_shot)
            yield return AtMost(hasTitle ? Patience : 0.1f, (e, _) => e == GameEvent.Shoot);
        if (!_shot)
        {
            PointAt(HighlightTarget.RotlingHead);
            yield return Until(GameEvent.Shoot);
        }

        fight.PlayerView.ToggleFPSAvatar(true);
        yield return UntilKilled(1);
        companion.AnimationController!.AdvanceCutscene(fight.Rotlings.Contains(first) ? 1 : 0);
        foreach (var rotling in fight.Rotlings)
            rotling.AnimationController!.AdvanceCutscene(0);
        // One shot may have felled both.
        yield return UntilKilled(2);
        companion.AnimationController.AdvanceCutscene(0);
        yield return Wait.Seconds(1);
        SayOnScene("FTUE.Combat_101.Transition_101", CompanionPlace());
        yield return Wait.Seconds(2);
        companion.ToggleIntro(false);
        companion.AnimationController.AdvanceCutscene(0);
        yield return Wait.Seconds(2);
        companion.ActivateWeapon();
        companion.AnimationController.SetCutsceneAnimation(Scene, false);
        companion.StopCutscene();
        yield return Wait.Seconds(1);
        companion.SetRetreat(false);
    }

    /// <summary>Whoever stops shooting too early is shown again where.</summary>
    private IEnumerator UntilKilled(int count)
    {
        var isIdle = false;
        while (_kills < count)
        {
            var patience = isIdle ? 0 : _hasHitRotling ? PatienceAfterHit : PatienceAfterMiss;
            isIdle = true;
            yield return AtMost(patience, (e, _) => e is GameEvent.Shoot or GameEvent.RotlingKilled, () => isIdle = false);
            if (!isIdle)
                continue;
            PointAt(HighlightTarget.RotlingHead);
            if (_kills == 0)
                SayOnScene(_hasHitRotling ? "FTUE.Combat_101.Again" : "FTUE.Combat_101.Intro", CompanionPlace());
        }
    }

    private static void Place(CombatActorView actor, CombatSpawnLocation place) => (actor.Transform.Position, actor.Transform.Rotation) = (place.Center, place.Rotation);

    private static List<SceneObject> GetRotlingAssetsForTutorial() =>
        [SpriteDefinitions.Instance.GetObject3D("RotlingRegularC"), SpriteDefinitions.Instance.GetObject3D("RotlingRegularC2")];
}
