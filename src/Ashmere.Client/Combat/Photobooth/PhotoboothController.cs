namespace Ashmere.Combat;

using Ashmere.UX.UserInput;
using Korvane.Sdk.Logging;
using ObjectPool;

/// <summary>Puts one thing of the player's on the real floor, lets him move, turn and pose it, and takes its picture.</summary>
public sealed partial class PhotoboothController : SceneComponent
{
    private const string ImageFileName = "Ashmere.png", ShownLayer = "UI3D";
    private const float DefaultScale = 100, MinPlacementDistance = 0.45f, LeastScale = 0.1f, MostScale = 3, DragHeight = 0.3f;
    private const int MaxItems = 1;

    private static readonly ILog s_log = LogManager.GetLogger<PhotoboothController>();

    private readonly List<SceneObject> _items = [], _pooledItems = [];
    private CommandPipeline _pipeline = null!;
    private PhotoboothState _state;
    private string? _currentItemId;
    private CombatCamera _combatCameraComponent = null!;
    private Transform _groundPlane = null!;
    private Transform? _activeItem;
    private CombatHeroView? _currentHero;
    private Vector3 _spawnPosition;
    private bool _executingSpawn;

    /// <summary>In percent.</summary>
    public event Action<float>? ScaleChangedAction;

    /// <summary>Which pose it is, from 0, and how many there are.</summary>
    public event Action<int, int>? PoseChangedAction;

    public event Action? ItemPlacedAction;

    /// <summary>Raised in each frame in which the player can choose a place.</summary>
    public event Action? PlacingItemAction;

    /// <summary>There is something to share: true for a picture, false for a film.</summary>
    public event Action<bool>? ShareAction;

    /// <summary>What was just filmed can't be written.</summary>
    public event Action? FilmFailed;

    public enum PhotoboothState
    {
        Default = 0,
        Placing = 1,
    }

    public Camera CombatCamera => _combatCameraComponent.Camera;

    /// <summary>Of what was placed last.</summary>
    public ItemType ActiveItemType { get; private set; }

    public void Init(PlayerModel player, CommandPipeline pipeline, CombatCamera camera, PhotoboothControls controls)
    {
        _groundPlane = World.Find<GroundPlane>(includeInactive: true)!.Transform;
        (_pipeline, _combatCameraComponent) = (pipeline, camera);
        camera.Initialize(hideHealthBars: false);
        _waterMark = World.Find<Watermark>(includeInactive: true)?.Owner;
        _waterMark?.Active = false;
        _currentItemId = player.PhotoBoothItem_Id;
        if (!string.IsNullOrEmpty(_currentItemId) && Ged.Instance.Get<Item>(_currentItemId).Type == ItemType.Hero)
            StartRoutine(LoadHero(_currentItemId, null));
    }

    public void ShutDown()
    {
        // Ends all that still loads or waits.
        Owner.Active = false;
        RemoveActors();
        EndFilming();
        if (_arController is not { } controller)
            return;
        _arController = null;
        controller.OutsideBoundsHandler -= OnAROutsideBoundsChanged;
        controller.Terminate();
    }

    /// <param name="go">What the finger met, if anything.</param>
    public void HandleClick(SceneObject? go)
    {
        if (_state == PhotoboothState.Placing && _arController != null && _validPlacement)
            SpawnItem(_currentItemId, _placementMarker!.Transform.Position);
        if (go != null && go.Transform != _groundPlane)
            _activeItem = go.Transform;
        if (_currentHero.Alive() is not { Owner.ActiveInHierarchy: true } hero)
            return;
        hero.ShowNextPhotoboothAnimation();
        SetPoseText(hero);
    }

    public void StartDrag(SceneObject? go)
    {
        if (go == null)
            return;
        _activeItem = go.Transform;
        SetHeight(_activeItem, _groundPositionY + DragHeight);
    }

    public void EndDrag(SceneObject? go)
    {
        if ((go?.Transform ?? FindActiveItem()) is { } item)
            SetHeight(item, _groundPositionY);
    }

    public void ManipulatePosition(Vector3 deltaPosition)
    {
        if (FindActiveItem() is { } item)
            item.Position += deltaPosition with { Y = 0 };
    }

    /// <param name="deltaRotation">In degrees.</param>
    public void ManipulateZoomRotation(float deltaZoom, float deltaRotation)
    {
        if (FindActiveItem() is not { } item)
            return;
        var scale = Math.Clamp(item.LocalScale.X + deltaZoom, LeastScale, MostScale);
        item.LocalScale = new Vector3(scale);
        item.Rotation = Angles.ToRotation(0, -deltaRotation) * item.Rotation;
        if (deltaZoom != 0)
            ScaleChangedAction?.Invoke(scale * DefaultScale);
    }

    /// <summary>The player begins again with an empty floor.</summary>
    public void DeleteItems()
    {
        RemoveActors();
        _state = PhotoboothState.Placing;
    }

    public CombatHeroView? GetCurrentHeroView()
    {
        if (_activeItem == null && _items.Count == 0)
        {
            s_log.Warn(() => "No active item");
            return null;
        }

        return _activeItem?.Owner.Get<CombatHeroView>();
    }

    public void SpawnItem(string? itemId, Vector3 position)
    {
        if (_executingSpawn || string.IsNullOrEmpty(itemId) || _items.Count >= MaxItems)
            return;
        var type = Ged.Instance.Get<Item>(itemId).Type;
        (_spawnPosition, _executingSpawn) = (position, true);
        if (type == ItemType.Hero)
        {
            StartRoutine(LoadHero(itemId, SpawnHero));
            return;
        }

        var item = World.Copy(SpriteDefinitions.Instance.GetObject3D(itemId));
        if (type == ItemType.Weapon)
        {
            item.GetBelow<Animator>(includeInactive: true)?.Enabled = false;
            item.Transform.LocalRotation *= Angles.ToRotation(0, 0, 90);
        }

        Place(item, type, _items);
    }

    private static void SetHeight(Transform item, float height) => item.Position = item.Position with { Y = height };

    private IEnumerator LoadHero(string itemId, Action<string>? readyAction)
    {
        var assets = SpriteDefinitions.Instance;
        if (!assets.AssetsAvailableFor(itemId))
        {
            if (assets.RequiresAssetBundleDownloads(itemId))
                yield return AssetBundleHelpers.RequestDownloadWithPopup(_pipeline, downloadImmediately: false, $"Photobooth assets for {itemId}");
            yield return assets.LoadAssetBundlesFor(itemId);
        }

        if (readyAction == null)
            yield break;
        readyAction(itemId);
        _currentHero = GetCurrentHeroView();
        _currentHero?.RemoveWeapon();
        if (_currentHero != null)
            SetPoseText(_currentHero);
        ScaleChangedAction?.Invoke(DefaultScale);
    }

    private void SpawnHero(string id)
    {
        if (!SpriteDefinitions.Instance.TryToGetObject3D(id, out var template))
        {
            // The player may try again.
            _executingSpawn = false;
            throw new InvalidOperationException($"Asset not available / assetbundle not loaded for {id}");
        }

        var hero = PoolManager.PooledInstantiate(template, _arRoot!, Activation.TemplateState);
        hero.Get<CombatHeroView>()?.PhotoboothInit(id);
        Place(hero, ItemType.Hero, _pooledItems);
        hero.Transform.Rotation = Angles.Look((CombatCamera.Transform.Position - hero.Transform.Position) with { Y = 0 });
    }

    private void Place(SceneObject item, ItemType type, List<SceneObject> list)
    {
        ActiveItemType = type;
        item.MoveToLayer(Layers.Number(ShownLayer));
        item.Transform.Position = _spawnPosition;
        item.Transform.SetParent(_arRoot, keepWorld: true);
        list.Add(item);
        if (_items.Count + _pooledItems.Count >= MaxItems)
            _state = PhotoboothState.Default;
        _activeItem = item.Transform;
        item.GetBelow<PhotoboothOffset>(includeInactive: true)?.Apply();
        _executingSpawn = false;
        ItemPlacedAction?.Invoke();
    }

    private void SetPoseText(CombatHeroView hero) => PoseChangedAction?.Invoke(hero.CurrentPhotoBoothAnimationIndex(), hero.NumPhotoboothAnimations());

    private Transform? FindActiveItem() => _activeItem ??= _items.Count > 0 ? _items[^1].Transform : null;

    private void RemoveActors()
    {
        foreach (var hero in _pooledItems)
        {
            hero.MoveToLayer(Layers.Number("Default"));
            // The next one to take it from the pool finds it as it was made.
            hero.Transform.LocalScale = Vector3.One;
            PoolManager.RecycleInstance(hero);
        }

        foreach (var item in _items)
            item.Destroy();
        _pooledItems.Clear();
        _items.Clear();
        (_activeItem, _currentHero) = (null, null);
    }
}
