namespace Ashmere.Combat;

using System.Text;
using Ashmere.Model.Combat;
using Korvane.Sdk.Logging;
using ObjectPool;
using MissionEnvironment = Ashmere.Combat.CombatAssetHolder.MissionEnvironment;

/// <summary>
/// Runs one fight: brings everybody of the fight's model into the scene, lets them walk and choose their targets, turns
/// what fingers and blows do into commands, and shows what these have changed.
/// </summary>
public sealed partial class CombatController : SceneComponent, IPausableTimeProvider
{
    /// <summary>The last fight in words, if a developer asked for it.</summary>
    public const string InfoFile = "fight.txt";

    private static readonly ILog s_log = LogManager.GetLogger<CombatController>();

    private PlayerModel _player = null!;
    private CombatModel _combat = null!;
    private CommandPipeline _pipeline = null!;
    private CombatCamera _combatCameraComponent = null!;
    private Transform _groundPlane = null!;
    private CombatEnvironmentLoader? _environment;
    private bool _actorsInitialised, _combatEnded, _firstShotFired;

    /// <summary>Developers turn it on in their menu.</summary>
    private DebugInfo _combatInfo = null!;

    /// <summary>The fight is over, and the game may go elsewhere.</summary>
    public event Action? CombatOver;

    /// <summary>The last blow has fallen.</summary>
    public event Action? CombatEnded;

    public event Action? FirstShotFired;

    public enum DamageAmountType
    {
        None = 0,
        Normal = 1,
        Increased = 2,
        Decreased = 3,
        Secondary = 4,
    }

    public CombatModel Model => _combat;

    public Camera CombatCamera => _combatCameraComponent.Camera;

    public bool IsCombatStarted => _firstShotFired;

    public bool IsInfiniteMode => _combat.InfiniteMode;

    public bool AreAllRotlingsDead => _aliveRotlings.TrueForAll(rotling => rotling.IsDead);

    public IReadOnlyList<CombatRotlingView> Rotlings => _aliveRotlings;

    public IReadOnlyList<CombatRescueeView> Rescuees => _rescuees;

    public CombatPlayerView PlayerView => _combatPlayerView;

    public CombatHeroView? CompanionView => _companions.Count > 0 ? _companions[0] : null;

    /// <summary>Without the time that it was paused.</summary>
    public long GetTime() => _pipeline.Time - _combat.PauseDuration;

    /// <summary>Before the first shot nobody fights.</summary>
    public bool IsFirstShotFired => _firstShotFired;

    public bool HasEnded => _combatEnded;

    public bool IsPaused() => _combat.Paused;

    /// <summary>Whether the model has set an end by the clock.</summary>
    public bool IsForcedEndActive() => _combat.IsForcedEndActive();

    /// <summary>Nobody is told of the first shot any more.</summary>
    public void ForceCombatStarted() => _firstShotFired = true;

    public void Init(PlayerModel player, CommandPipeline pipeline, CombatCamera camera)
    {
        _groundPlane = Owner.Scene!.Find<GroundPlane>(includeInactive: true)?.Transform ?? throw new InvalidOperationException("Ground plane not found.");
        var ged = Ged.Instance ?? throw new InvalidOperationException("Ged is gone, unable to init combat.");
        (_player, _combat, _pipeline) = (player, player.Combat!, pipeline);
        _playerShootCommand = new ShootCommand(player);
        _combatInfo = new DebugInfo(World.Use<Preferences>().GetInt("CombatInfoDump") == 1);
        ReadSettings(ged);
        _combatCameraComponent = camera;
        camera.Initialize(_hideHealthBarsInBait && _combat.InfiniteMode);
        if (_combat.IsHumanEnemiesMission)
            camera.Transform.Position += new Vector3(0, 0.3f, 0);
        _combatStartTime = GetTime();
        (TapsInARow, _vainTap, StruckCover) = (0, 0, null);
        InitWeapons(showFPSAvatar: true);
    }

    public void InitPlace()
    {
        _environment = Owner.Scene!.Find<CombatEnvironmentLoader>(includeInactive: true) ?? throw new InvalidOperationException("CombatEnvironmentLoader not found.");
        _environment.Owner.Active = true;
        LoadEnvironment(Ged.Instance);
        if (_combat.InfiniteMode)
            _pipeline.ExecuteCommand(new IncrementInfiniteModeWaveCommand(_combat, _player));
        CombatInfoHelpers.StartLog(_combatInfo, _player);
    }

    public void InitActors()
    {
        InitSpawnLocs();
        InitProps();
        InitRotlings();
        InitRescuees();
        InitCovers();
        InitHeroes(_combat.AliveCompanions, _companions);
        InitHeroes(_combat.HumanEnemies, _humanEnemies);
        InitNavigation();
        InitCompanionAggroTargets();
        CompanionView?.NavigationModel!.IsFullStop = true;
        _actorsInitialised = true;
        if (GameFeatureManager.Instance.IsEnabled(GameFeature.RotlingHats, true))
            CombatEventsRotlingHats.Init(_aliveRotlings, this);
        if (GameFeatureManager.Instance.IsEnabled(GameFeature.BigHeadsMode, true))
            CombatEventsBigHeadMode.Init(_aliveRotlings);
    }

    public void Uninit()
    {
        if (_combatInfo.Enabled)
            SafeFile.Write(Path.Combine(World.Use<Folders>().Persistent, InfoFile), Encoding.UTF8.GetBytes(_combatInfo.Dump()));
        foreach (var effect in _destructionEffects)
            effect.Destroy();
        _destructionEffects.Clear();
        ClearExplosions();
        RemoveActors();
        ShutDownAR();
        // Who hangs there gives back what stuck in him.
        _environment?.UnloadCombatEnvironment();
        // Sparks and shots that are still on their way. The scene may stay loaded for the next fight.
        foreach (var root in Owner.Scene!.Roots.ToArray())
        {
            if (root.Get<PoolableBehaviour>() != null)
                PoolManager.RecycleInstance(root);
        }

        Enabled = false;
        Owner.Active = false;
    }

    protected override void OnFrame()
    {
        if (_combatEnded || !_actorsInitialised || _combat.Paused)
            return;
        UpdateTeam(_combat.HumanEnemies, _humanEnemies);
        UpdateTeam(_combat.AliveCompanions, _companions);
        UpdateTargets();
        UpdateAggro();
        UpdateMusic();
        ApplyRotlingSpeedModifiers();
        if (_combat.FirstShotTime > 0 && !_firstShotFired)
        {
            _firstShotFired = true;
            FirstShotFired?.Invoke();
            if (_combat.IsHumanEnemiesMission)
                _pipeline.ExecuteCommand(new StartHumanEnemiesLogicCommand(_combat));
            TriggerRotlingIntros();
        }

        WaitForRotlingIntros();
        DespawnAndSpawn();
        if (!_combatEnded && GetTime() >= _combat.ForcedEndTime && !StoryManager.Instance.IsRigged(RiggedFeature.DisableAutomaticCombatEnd))
            EndCombat(0);
    }

    protected override void OnDisable() => World.Clock.Scale = 1;

    private void LoadEnvironment(Ged ged)
    {
        var mission = _player.Mission!.Ref;
        // A cup is fought in its own town, wherever its rotlings come from.
        var layout = mission.LayoutId == null || mission.IsTournamentMission ? null : ged.Find<MissionLayout>(mission.LayoutId);
        var name = layout?.OverrideEnvironment;
        if (mission.Type is MissionType.Encounter or MissionType.DynamicEncounter && layout is { OverrideEnvironment.Length: > 0, OtherEnvironment.Length: > 0 }
            && _environment!.WasLast(layout.OverrideEnvironment))
            name = layout.OtherEnvironment;
        if (string.IsNullOrEmpty(name))
            name = mission.MissionSubtypeId == null ? null : ged.Find<MissionSubtype>(mission.MissionSubtypeId)?.ForceEnvironment;
        if (!string.IsNullOrEmpty(name))
        {
            if (CombatAssetHolder.Instance.GetMissionEnvironment(name) is { } environment)
            {
                if (mission.IsTournamentMission)
                    _environment!.LoadTournamentCombatEnvironment(environment, mission.Id);
                else
                    _environment!.LoadCombatEnvironment(environment);
                return;
            }

            s_log.Error(() => $"Could not find forced combat environment \"{name}\" for MissionSubtype id {mission.MissionSubtypeId}. Using default..");
        }

        _environment!.LoadCombatEnvironment(mission.GetUnwrappedMissionType(ged), _combat.Rescuees?.Count ?? 0, mission.Tier, mission.TierCount);
    }

    private void RemoveActors()
    {
        _actorsInitialised = false;
        _arrivals.ForEach(arrival => arrival.Stop());
        _arrivals.Clear();
        RecycleAll(_createdRotlings);
        RecycleAll(_createdHeroes, HeroPolicy);
        RecycleAll(_rescuees);
        RecycleAll(_createdCovers);
        foreach (var prop in _props.Values)
            PoolManager.RecycleInstance(prop);
        if (_hands.Alive() is { } hands)
            PoolManager.RecycleInstance(hands);
        _scopeController.Alive()?.Owner.Destroy();
        (_hands, _scopeController) = (null, null);
        _props.Clear();
        _fences.Clear();
        _aliveRotlings.Clear();
        _aliveCovers.Clear();
        _companions.Clear();
        _humanEnemies.Clear();
        _spawnLocs.Clear();
        _pendingRotlingDespawns.Clear();
        _pendingBaitRotlingSpawns.Clear();
        _combatCameraComponent.ClearHealthBars();
    }

    private static void RecycleAll<T>(List<T> views, string? policy = null) where T : SceneComponent
    {
        foreach (var view in views)
            PoolManager.RecycleInstance(view.Owner, policy);
        views.Clear();
    }
}
