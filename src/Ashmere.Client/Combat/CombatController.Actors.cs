namespace Ashmere.Combat;

using Ashmere.Model.Combat;
using Korvane.Sdk.Math;
using ObjectPool;

// Everybody and everything of the fight's model gets a view.
public sealed partial class CombatController
{
    private const string HeroPolicy = "HeroGroupPolicy", PropTag = "Prop";
    private const float LateArrivalAside = 4, LateArrivalBehind = 2;

    private readonly List<CombatRotlingView> _aliveRotlings = [], _createdRotlings = [];
    private readonly List<CombatHeroView> _companions = [], _humanEnemies = [], _createdHeroes = [];
    private readonly List<CombatRescueeView> _rescuees = [];
    private readonly List<CoverView> _aliveCovers = [], _createdCovers = [];
    private readonly List<CombatFenceView> _fences = [];
    private readonly List<SceneObject> _destructionEffects = [];
    private readonly Dictionary<CombatPropModel, SceneObject> _props = [];
    private readonly Dictionary<long, CombatRotlingView> _rotlingViewRefLookUp = [];
    private readonly Dictionary<long, CombatHeroView> _heroViewRefLookUp = [];
    private readonly Dictionary<long, CombatRescueeView> _rescueeViewRefLookUp = [];
    private readonly Dictionary<long, CoverView> _coverViewRefLookUp = [];
    private CombatPlayerView _combatPlayerView = null!;
    private ScopeController? _scopeController;
    private SceneObject? _hands;

    public List<CombatHeroHUD> CompanionHUDs { get; set; } = [];

    public IReadOnlyList<CombatHeroView> Companions => _companions;

    public IReadOnlyList<CombatHeroView> HumanEnemies => _humanEnemies;

    public CombatRotlingView? GetRotlingViewByRefId(long refId) => _rotlingViewRefLookUp.GetValueOrDefault(refId);

    public CombatHeroView? GetHeroViewByRefId(long refId) => _heroViewRefLookUp.GetValueOrDefault(refId);

    public CombatRescueeView? GetRescueeViewByRefId(long refId) => _rescueeViewRefLookUp.GetValueOrDefault(refId);

    public CoverView? GetCoverViewByRefId(long refId) => _coverViewRefLookUp.GetValueOrDefault(refId);

    /// <summary>For a lesson's mark.</summary>
    public SceneObject? GetNearestRotlingHead() => _aliveRotlings.MinBy(rotling => Vector3.DistanceSquared(rotling.Transform.Position, _playerPosition))?.Head;

    /// <summary>Puts the weapon of the fight's model into the player's hands. A lesson may do so again.</summary>
    public void InitWeapons(bool showFPSAvatar)
    {
        var weapon = Ged.Instance.Get<Weapon>(_combat.Weapon.Id);
        if (!SpriteDefinitions.Instance.AssetsAvailableFor(weapon.Id))
            throw new InvalidOperationException($"Asset not available / assetbundle not loaded for {weapon.Id}");
        if (_hands.Alive() is { } former)
            PoolManager.RecycleInstance(former);
        _scopeController.Alive()?.Owner.Destroy();

        var assets = CombatAssetHolder.Instance;
        var asset = assets.GetWeapon(weapon.Id);
        var face = _player.Info?.HeroId is { Length: > 0 } chosen ? chosen : PlayerInfoController.DefaultAvatarHero;
        _hands = PoolManager.PooledInstantiate(assets.Hands(weapon.WeaponClass, face), _combatCameraComponent.Transform, Activation.TemplateState);
        _combatPlayerView = _hands.Get<CombatPlayerView>()!;
        _combatPlayerView.Init(SpriteDefinitions.Instance.GetObject3D(weapon.Id), asset, _combatCameraComponent, _groundPlane, (float)weapon.Recoil);
        // The same hands may have been hidden in the last fight.
        _combatPlayerView.ToggleFPSAvatar(showFPSAvatar && DeviceHelpers.IsCombatFpsAvatarEnabled());
        _combatPlayerView.NavigationModel = new ActorNavigationModel(default, 0, default, 0) { IsFullStop = true };
        _scopeController = (asset.CustomScope ?? assets.Scope) is { } scope && weapon.ScopeZoomLevel > 0
            ? World.Copy(scope, _combatCameraComponent.Transform).Get<ScopeController>()
            : null;
        _scopeController?.Init((float)weapon.ScopeZoomLevel, CombatCamera);
    }

    /// <param name="forcedPosition">In place of a free one at the rotling's node.</param>
    public CombatRotlingView SpawnRotling(RotlingModel model, Vector3? forcedPosition = null, float? headingAngle = null)
    {
        _currentRotlingSpawnCount++;
        var definitions = CombatAssetHolder.Instance.GetRotling(model.RotlingType);
        var visuals = CombatAssetHolder.GetRotlingObjects(definitions)!;
        var template = StoryManager.Instance.GetRigParameter(RiggedFeature.PreterminedRotlingAssets) is List<SceneObject> rigged
            ? rigged[_createdRotlings.Count % rigged.Count]
            : visuals[Chance.Range(0, visuals.Count)];
        var view = Place<CombatRotlingView>(template);
        view.Init(_playerPosition, model, definitions.AudioProfile, this, _combatCameraComponent, AREnabled);
        view.RotlingAttack += OnRotlingAttack;
        _aliveRotlings.Add(view);
        _createdRotlings.Add(view);
        _rotlingViewRefLookUp[model.RefId] = view;

        var depth = model.RotlingType == RotlingType.Hushling ? Ged.Instance.GetConfig<float>("Combat.Rotling.HushlingDepthOffset") : 0;
        view.Transform.Position = forcedPosition ?? GetAvailableSpawnPos(model.SpawnId!, new Vector3(0, 0, depth), view.NavigationRadius);
        view.Transform.Rotation = Angles.ToRotation(0, headingAngle ?? GetInitialHeading() + StageYaw);
        foreach (var fence in _fences)
        {
            if (view.Transform.Position.Z < fence.Transform.Position.Z)
                fence.RotlingsRequiredToBreak.Add(view);
        }

        return view;
    }

    public void BreakFence(int index)
    {
        _fences[index].Break();
        _navigation.RemoveFenceObstacle(index);
        StoryManager.Instance.Event(GameEvent.FenceBroke, null);
    }

    /// <summary>What a cover leaves behind goes with the fight.</summary>
    public void RegisterDestructionFX(SceneObject effect) => _destructionEffects.Add(effect);

    /// <summary>They look away, as long as nobody has disturbed them.</summary>
    private static float GetInitialHeading() => Chance.Range(-75, 75) - (StoryManager.Instance.IsRigged(RiggedFeature.AggroOnStart) ? 180 : 0);

    private static FixedVec2 Ground(Transform transform) => NavigationObstacle.Ground(transform.Position);

    private T Place<T>(SceneObject template, string? policy = null) where T : SceneComponent =>
        PoolManager.PooledInstantiate(template, Stage, Activation.TemplateState, policy).Get<T>()
        ?? throw new InvalidOperationException($"{template.Name} can't take part in a fight: it has no {typeof(T).Name}.");

    private void InitProps()
    {
        foreach (var model in _combat.Props)
        {
            if (CombatAssetHolder.Instance.GetProp(model.VisualId!) is not { } asset)
            {
                s_log.Error(() => $"No prop found for {model.VisualId}");
                continue;
            }

            var prop = PoolManager.PooledInstantiate(asset.Template, Stage, Activation.TemplateState);
            foreach (var collider in prop.GetAllBelow<Collider>(includeInactive: true))
                collider.Owner.Tag = PropTag;
            prop.GetBelow<PropView>(includeInactive: true)?.Init(model);
            var turn = Angles.FromRotation(prop.Transform.Rotation);
            prop.Transform.Rotation = Angles.ToRotation(turn with { Y = turn.Y + FindTurn(model, asset) });
            prop.Transform.Position = GetAvailableSpawnPos(model.SpawnId!, Vector3.Zero, 0) + asset.PositionOffset;
            if (model.Type == PropType.Fence && prop.Get<CombatFenceView>() is { } fence)
                _fences.Add(fence);
            _props[model] = prop;
        }
    }

    /// <summary>The layout may turn a prop in its own way.</summary>
    private float FindTurn(CombatPropModel model, CombatAssetHolder.PropAsset asset)
    {
        var layout = _player.Mission!.Ref.LayoutId;
        var own = layout == null
            ? null
            : Ged.Instance.Find<MissionLayout>(layout)?.Prop.Find(prop => prop.PropId == model.Id && prop.NodeId == model.SpawnId && prop.RotationYOffset >= 0);
        return own?.RotationYOffset ?? asset.RotationYOffset;
    }

    private void InitCovers()
    {
        _coverViewRefLookUp.Clear();
        foreach (var model in _combat.Covers)
        {
            // Those who wait for somebody's place take his cover, too.
            if (GetSpawnLocationById(model.SpawnId!) == null)
                continue;
            var view = Place<CoverView>(CombatAssetHolder.Instance.GetCoverVisual(model.VisualId!)!.Template!);
            view.Init(model, this);
            view.Transform.Rotation = GetSpawnRotation(model.SpawnId!);
            var depth = view.Get<BoxCollider>()?.Size.Z ?? 0;
            view.Transform.Position = GetAvailableSpawnPos(model.SpawnId!, Vector3.Zero, 0) + view.Transform.Forward * (depth * 0.5f + 0.5f);
            _coverViewRefLookUp.Add(model.RefId, view);
            _aliveCovers.Add(view);
            _createdCovers.Add(view);
        }
    }

    private void InitRescuees()
    {
        _rescueeViewRefLookUp.Clear();
        foreach (var model in _combat.Rescuees ?? [])
        {
            var view = Place<CombatRescueeView>(CombatAssetHolder.Instance.GetRescuee(model.Id).Template);
            view.Init(model, _pipeline, AREnabled);
            view.Transform.Position = GetAvailableSpawnPos(model.SpawnId!, Vector3.Zero, view.NavigationRadius);
            view.Transform.Rotation = Angles.ToRotation(0, Chance.Range(-180, 180) + StageYaw);
            view.SpawnNodePosition = Ground(view.Transform);
            _rescuees.Add(view);
            _rescueeViewRefLookUp[model.RefId] = view;
        }
    }

    private void InitHeroes(List<CombatHeroModel> models, List<CombatHeroView> views)
    {
        var time = GetTime();
        foreach (var model in models)
        {
            if (model.ShouldHaveView(time))
                SpawnHero(model, views, offset: false);
        }
    }

    /// <summary>Whoever steps in for a fallen hero gets a view, too.</summary>
    private void UpdateTeam(List<CombatHeroModel> models, List<CombatHeroView> views)
    {
        var time = GetTime();
        for (var i = 0; i < models.Count; i++)
        {
            var model = models[i];
            if (!model.ShouldHaveView(time) || _heroViewRefLookUp.GetValueOrDefault(model.RefId) is { IsDead: false })
                continue;
            var view = SpawnHero(model, views, offset: true);
            AddToNavigation(view, (float)Ged.Instance.Get<Hero>(model.Id).MoveSpeed);
        }
    }

    /// <param name="offset">Comes from aside or behind, and walks to its place.</param>
    private CombatHeroView SpawnHero(CombatHeroModel model, List<CombatHeroView> views, bool offset)
    {
        if (!SpriteDefinitions.Instance.AssetsAvailableFor(model.Id))
            throw new InvalidOperationException($"Asset not available / asset bundle not loaded for {model.Id}");
        var view = Place<CombatHeroView>(SpriteDefinitions.Instance.GetObject3D(model.Id), HeroPolicy);
        PoolManager.Instance.SetDisposable(view.Owner);
        view.HeroAttack += OnHeroAttack;
        view.Model = model;
        var hero = Ged.Instance.Get<Hero>(model.Id);
        view.Init(
            CombatAssetHolder.Instance.GetHero(model.Id).AudioProfile, this, hero.WeaponClass, _groundPlane, _combatCameraComponent,
            _meleeAttackPoints.Find(point => point.Id == model.SpawnId), AREnabled, model.AIMode != AIMode.AttackCompanions, hero.MaxAggroTargets);

        Vector3 place = GetAvailableSpawnPos(model.SpawnId!, Vector3.Zero, 0), from = place;
        view.SetCoverDirections(GetCoverDirections(model.SpawnId!));
        view.Transform.Rotation = GetSpawnRotation(model.SpawnId!);
        if (offset && model.AIMode != AIMode.AttackRotlings)
        {
            from += model.AIMode == AIMode.AttackCompanions
                ? Stage.Right * (Stage.ToLocal(place).X < 0 ? -LateArrivalAside : LateArrivalAside)
                : Stage.Forward * -LateArrivalBehind;
            view.Transform.Rotation = Angles.Look(place - from);
        }

        view.Transform.Position = from;
        view.SpawnNodePosition = NavigationObstacle.Ground(place);
        views.Add(view);
        _createdHeroes.Add(view);
        _heroViewRefLookUp[model.RefId] = view;
        ShowCard(view);
        _player.TalentEvents.OnHeroViewSpawned.Invoke(new(CombatHeroModel.DeepCopy(model), model, hero), _player.GetTalentHeroId(model));
        return view;
    }
}
