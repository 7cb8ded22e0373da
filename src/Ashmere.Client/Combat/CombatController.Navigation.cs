/*
 * Steers the actors by a NavigationModel that is driven from the physics step. InitNavigation
 * builds it from the views and obstacles, and needs the level bounds that InitSpawnLocs finds.
 * From then on OnPhysicsStep saves up time and, when enough has gathered, steps the simulation and
 * calls NotifyNavigationStep, which sets the rotlings' targets and informs the views.
 * ResetNavigation brings positions and covers back in line after the stage has moved.
 */
namespace Ashmere.Combat;

using Ashmere.Model.Combat;
using Korvane.Sdk.Math;

// Everybody's way through the crowd, ten steps a second.
public sealed partial class CombatController
{
    private const float StepsPerSecond = 10, CoverRadius = 0.5f;

    private NavigationModel _navigation = null!;
    private float _accumulatedSeconds;

    protected override void OnPhysicsStep()
    {
        if (!_actorsInitialised)
            return;
        // The call that steps adds no time of its own. With a physics step of 0.0625 s, two calls
        // gather 0.125 and the third passes on 125 ms. During a pause nothing is added, so at most
        // one step already due still runs.
        if (_accumulatedSeconds >= 1 / StepsPerSecond)
        {
            _navigation.StepSimulation((long)(_accumulatedSeconds * 1000));
            _accumulatedSeconds = 0;
            NotifyNavigationStep();
        }
        else if (!_combat.Paused)
        {
            _accumulatedSeconds += Clock.PhysicsStep;
        }
    }

    /// <summary>
    /// Drawn at random on each call, so two rotlings of one type may differ in speed.
    /// </summary>
    private static float DrawSpeed(CombatRotlingView view) =>
        Chance.Range((float)view.RotlingDefinition.MoveSpeedBaseMin, (float)view.RotlingDefinition.MoveSpeedBaseMax);

    private static ActorNavigationModel CreateNavigationModel(CombatActorView view, float speed)
    {
        // The model is kept on the view as well as returned: a null NavigationModel is how other
        // methods tell that an actor isn't in the crowd.
        view.Speed = speed;
        return view.NavigationModel = new ActorNavigationModel(Ground(view.Transform), (FixedPoint)speed, default, (FixedPoint)view.NavigationRadius);
    }

    private void AddToNavigation(CombatActorView view, float speed) => _navigation.AddActor(CreateNavigationModel(view, speed), reset: true);

    private void InitNavigation()
    {
        var ged = Ged.Instance;
        // Once round the place: both sides are listed from near to far.
        IEnumerable<Transform> outline = [.. _levelBounds.Bounds[..3], .. _levelBounds.Bounds[3..].AsEnumerable().Reverse()];
        // The right side's marks are reversed so that the outline doesn't cross itself: left 1, 2,
        // 3 is followed by right 3, 2, 1. With AREnabled there is no outline. A rescuee without a
        // Hero definition walks at speed 1, whereas the other heroes are looked up with Get.
        _navigation = new NavigationModel(
            [
                .. _companions.Select(view => CreateNavigationModel(view, (float)ged.Get<Hero>(view.Model!.Id).MoveSpeed)),
                .. _aliveRotlings.Select(view => CreateNavigationModel(view, DrawSpeed(view))),
                .. _rescuees.Select(view => CreateNavigationModel(view, (float)(ged.Find<Hero>(view.Model!.Id)?.MoveSpeed ?? 1))),
                .. _humanEnemies.Select(view => CreateNavigationModel(view, (float)ged.Get<Hero>(view.Model!.Id).MoveSpeed)),
            ],
            AREnabled ? null : [.. outline.Select(Ground)], (FixedPoint)Stage.Position.X);
        foreach (var cover in _aliveCovers)
            _navigation.AddCoverObstacle(cover.Model!, Ground(cover.Transform), (FixedPoint)CoverRadius);
        for (var i = 0; i < _fences.Count; i++)
            _navigation.AddFenceObstacle(_fences[i], i);
        foreach ((var model, var prop) in _props)
        {
            // Fences were added by the loop above, under their index.
            if (model.Type != PropType.Fence)
                _navigation.AddPropObstacle(prop, model.SpawnId!);
        }

        _navigation.Start();
        // Gives the rotlings a target at once, without waiting for the first step to fall due.
        NotifyNavigationStep();
    }

    /// <summary>The ground moved below everybody, who stand on it as before.</summary>
    private void ResetNavigation()
    {
        // Has to come first: it frees the taken places and reads the nodes again, and the loop
        // below looks up both places and cover directions there.
        InitSpawnLocs();
        foreach (var hero in _companions.Concat(_humanEnemies))
        {
            var spawnId = hero.Model!.SpawnId!;
            hero.SpawnNodePosition = NavigationObstacle.Ground(GetAvailableSpawnPos(spawnId, Vector3.Zero, 0));
            hero.SetCoverDirections(GetCoverDirections(spawnId));
        }

        foreach (var view in _companions.Concat<CombatActorView>(_aliveRotlings).Concat(_rescuees).Concat(_humanEnemies))
            view.NavigationModel?.Position = Ground(view.Transform);
        _navigation.ClearObstacles();
        _navigation.RepositionCenter((FixedPoint)Stage.Position.X);
        foreach (var cover in _aliveCovers)
            _navigation.AddCoverObstacle(cover.Model!, Ground(cover.Transform), (FixedPoint)CoverRadius);
        _navigation.ResetRVO();
    }

    private void NotifyNavigationStep()
    {
        _combatPlayerView.OnNavigationStep(StepsPerSecond);
        ChooseBitePlaces();
        foreach (var rotling in _aliveRotlings)
        {
            // One that came a moment ago isn't in the crowd yet.
            if (rotling.NavigationModel is not { } navigation)
                continue;
            rotling.PlayerPosition = _playerPosition;
            // A rotling that isn't attacking is sent to where it already is. An attacker without a
            // target, or with the player as its target, heads for the player's place on the
            // ground, any other for its target. This is settled before the view hears of the step.
            navigation.Target = rotling.Model!.AggroLevel != AggroLevel.Attack ? navigation.Position
                : rotling.Target is null or CombatPlayerView ? NavigationObstacle.Ground(_playerPosition)
                : Ground(rotling.Target.Transform);
            rotling.OnNavigationStep(StepsPerSecond);
        }

        NotifyAll(_companions);
        NotifyAll(_rescuees);
        NotifyAll(_humanEnemies);

        static void NotifyAll<T>(List<T> views) where T : CombatActorView
        {
            foreach (var view in views)
                view.OnNavigationStep(StepsPerSecond);
        }
    }
}
