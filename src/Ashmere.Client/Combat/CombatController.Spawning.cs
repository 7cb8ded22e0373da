namespace Ashmere.Combat;

using Ashmere.Model.Combat;
using Korvane.Sdk.Math;
using ObjectPool;

// When rotlings come, and when the fallen go.
public sealed partial class CombatController
{
    /// <summary>Those who are still to come.</summary>
    private readonly List<FrameRoutine> _arrivals = [];

    private readonly Dictionary<string, int> _spawnCounts = [], _totalSpawns = [];
    private readonly Queue<BaitRotlingSpawn> _pendingBaitRotlingSpawns = [];
    private readonly Queue<RotlingKill> _pendingRotlingDespawns = [];
    private LateRotlings _lateRotlings = null!;
    private int _totalRotlingSpawnCount, _currentRotlingSpawnCount, _rotlingWaveAmountForBaitMode;
    private int _maximumRagdollCount, _maximumDespawnsPerFrame, _maximumSpawnsPerFrameInBait;
    private float _maximumRagdollLifetime;
    private bool _hideHealthBarsInBait, _disallowSpawnsAfterDespawnsInBait;
    private long _combatStartTime;

    /// <summary>The nodes between which rotlings come to a bait.</summary>
    private (string Left, string Right, string Front, string Back) _limits;

    private readonly record struct BaitRotlingSpawn(RotlingType Type, float MinimumSpeedRatio);

    private readonly record struct RotlingKill(CombatRotlingView View, double Time);

    /// <summary>A bait has no end, and so nobody to wait for.</summary>
    public int RotlingsToCome => _combatEnded || _combat is not { InfiniteMode: false } ? 0 : _totalRotlingSpawnCount - _currentRotlingSpawnCount;

    /// <summary>Those who break in during a lesson.</summary>
    public void SpawnExtraTutorialRotlings(CommandPipeline pipeline)
    {
        pipeline.ExecuteCommand(new SpawnExtraTutorialRotlingsCommand(_combat, _player));
        var speed = Ged.Instance.GetFTUEConfig<float>($"FTUE.{_player.StoryProgress.ChapterId}_ExtraRotlingSpeedMultiplier");
        foreach (var model in _combat.Rotlings.Where(model => !_rotlingViewRefLookUp.ContainsKey(model.RefId)).ToArray())
        {
            var view = SpawnRotling(model, headingAngle: Chance.Range(160, 200));
            AddToNavigation(view, (float)view.RotlingDefinition.MoveSpeedBaseMin * speed);
            _totalRotlingSpawnCount++;
        }
    }

    private void ReadSettings(Ged ged)
    {
        _maximumRagdollLifetime = ged.GetConfig<float>("Combat.RotlingRemoveTime");
        _maximumRagdollCount = ged.GetConfig<int>("Combat.MaximumRagdollCount");
        _maximumDespawnsPerFrame = ged.GetConfig<int>("Combat.MaximumDespawnsPerFrame");
        _hideHealthBarsInBait = ged.GetConfig<bool>("Combat.Bait.HideHealthBars");
        _disallowSpawnsAfterDespawnsInBait = ged.GetConfig<bool>("Combat.Bait.DisallowSpawnsAfterDespawns");
        _maximumSpawnsPerFrameInBait = ged.GetConfig<int>("Combat.Bait.MaximumSpawnsPerFrame");
        ReadGoreSettings(ged);
        var mission = _player.Mission!.Ref;
        _limits = mission.IsTournamentMission && TournamentClientExtensions.TryGetTournamentMissionStageSpawnLimits(mission.Id, mission.Tier, ged.TournamentLookup, out var stage)
            ? (stage!.LeftNodeId, stage.RightNodeId, stage.FrontNodeId, stage.BackNodeId)
            : ("8_1", "8_5", "5_1", "6_1");
    }

    private void InitRotlings()
    {
        _aliveRotlings.Clear();
        _rotlingViewRefLookUp.Clear();
        _spawnCounts.Clear();
        _totalSpawns.Clear();
        _currentRotlingSpawnCount = 0;
        _lateRotlings = new LateRotlings(_combat);
        foreach (var model in _combat.Rotlings)
            _totalSpawns[model.SpawnId!] = _totalSpawns.GetValueOrDefault(model.SpawnId!) + 1;

        // Those who come at once are there when the loop has ended.
        foreach (var model in _combat.Rotlings.ToArray())
            _arrivals.Add(StartRoutine(SpawnInTime(model)));
        _rotlingWaveAmountForBaitMode = _totalRotlingSpawnCount = _combat.Rotlings.Count;
    }

    private IEnumerator SpawnInTime(RotlingModel model)
    {
        var delay = model.SpawnParameters!.ActivationDelayInMillisecondsAfterCombatStart;
        // These wait until enough of the first ones have fallen.
        if (delay < 0 || (delay == 0 && model.SpawnParameters.ActivationOnPercentageOfInitialRotlingsAlive < 100))
            yield break;
        while (GetTime() - _combatStartTime < delay)
            yield return null;
        yield return SpawnFromSpawnPoint(model, isLate: false);
    }

    private IEnumerator SpawnFromSpawnPoint(RotlingModel model, bool isLate)
    {
        var spawnId = model.SpawnId!;
        var place = _spawnCounts[spawnId] = _spawnCounts.GetValueOrDefault(spawnId) + 1;
        if (place > _totalSpawns.GetValueOrDefault(spawnId))
            yield break;
        var gap = model.SpawnParameters!.RotlingSpawnDelayInMilliseconds;
        if (gap > 0)
            yield return Wait.Seconds(gap * (place - 1) / 1000f);
        var view = SpawnRotling(model);
        if (_actorsInitialised)
            AddToNavigation(view, DrawSpeed(view));
        if (isLate)
            _lateRotlings.Arrive();
    }

    private void CallLateRotlings()
    {
        foreach (var model in _lateRotlings.Call(_aliveRotlings.Count))
            _arrivals.Add(StartRoutine(SpawnFromSpawnPoint(model, isLate: true)));
    }

    private void DespawnAndSpawn()
    {
        var despawned = 0;
        while (despawned < _maximumDespawnsPerFrame && TryDespawn())
            despawned++;
        if (!_combat.InfiniteMode || (despawned > 0 && _disallowSpawnsAfterDespawnsInBait))
            return;
        for (var i = 0; i < _maximumSpawnsPerFrameInBait && _pendingBaitRotlingSpawns.TryDequeue(out var spawn); i++)
            SpawnAtBait(spawn);
    }

    /// <summary>The oldest body goes when it has lain long enough, or when there are too many.</summary>
    private bool TryDespawn()
    {
        if (!_pendingRotlingDespawns.TryPeek(out var oldest)
            || (_pendingRotlingDespawns.Count <= _maximumRagdollCount && World.Clock.Time - oldest.Time < _maximumRagdollLifetime))
            return false;
        _pendingRotlingDespawns.Dequeue();
        _createdRotlings.Remove(oldest.View);
        PoolManager.RecycleInstance(oldest.View.Owner);
        return true;
    }

    private void SpawnAtBait(BaitRotlingSpawn spawn)
    {
        _pipeline.ExecuteCommand(new SpawnInfiniteModeRotlingCommand(_combat, spawn.Type));
        if (_combat.Rotlings.LastOrDefault() is not { } model || _rotlingViewRefLookUp.ContainsKey(model.RefId))
            return;
        var z = Chance.Range(_spawnLocs[_limits.Front].Center.Z, _spawnLocs[_limits.Back].Center.Z);
        var x = Chance.Range(_spawnLocs[_limits.Left].Center.X, _spawnLocs[_limits.Right].Center.X);
        var view = SpawnRotling(model, new Vector3(x, 0, z), Chance.Range(160, 200));
        float most = (float)view.RotlingDefinition.MoveSpeedMax, least = (float)view.RotlingDefinition.MoveSpeedBaseMax;
        AddToNavigation(view, Chance.Range(float.Lerp(least, most, Math.Clamp(spawn.MinimumSpeedRatio, 0, 1)), most));
    }
}
