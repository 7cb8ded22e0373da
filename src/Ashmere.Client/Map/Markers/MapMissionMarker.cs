namespace Ashmere.Map;

using Ashmere.Model.Map;
using ObjectPool;

/// <summary>A mission. Once done it rests until it is offered anew, with something else if need be.</summary>
public abstract class MapMissionMarker : MapMarker
{
    private readonly List<SceneObject> _visuals = [];
    private MissionModel? _missionModel;
    private bool _isInCooldown;
    private int _shownLevel;
    private RadarMarker? _radarDot;

    /// <summary>What the mission is for this player.</summary>
    public MissionSubtype? MissionSubtype { get; private set; }

    public new MissionPoint MissionPoint => base.MissionPoint!;

    /// <summary>What the player has done of it; null for a mission that he didn't begin, or that is offered anew.</summary>
    public MissionModel? MissionModel
    {
        get
        {
            if (_missionModel?.IsExpired(Pipeline.Time) == true)
                _missionModel = null;
            return _missionModel ??= Player.GetValidMissionModel(MissionPoint.MissionKey, Pipeline.Time, MissionPoint.DerivedType);
        }
    }

    public int MissionLevel => MissionPoint.GetEffectiveStartMissionLevel(Player, Pipeline.Time);

    public int CurrentLevel => MissionPoint.GetEffectiveCurrentMissionLevel(Player, Pipeline.Time);

    public int DifficultyLevel =>
        Math.Max(1, CurrentLevel + MissionPoint.GetEffectiveMissionSubtype(Ged.Instance, Player, Pipeline.Time).PowerLevelDelta);

    public ItemRarity DynamicRarity => MissionSubtype?.DynamicRarity ?? ItemRarity.Common;

    public string ForcedCompanionId => MissionPoint.GetForcedCompanionId(0);

    [NotCopied]
    public List<string>? ForcedTeamIds => MissionPoint.ForcedCompanionsIds;

    public string ForcedWeaponId => MissionPoint.ForcedWeaponId ?? "";

    /// <summary>Done, and not offered anew yet. Whoever comes to a flare may not have done it.</summary>
    [NotCopied]
    public bool IsInCooldown
    {
        get => (WaitFarhavenScan || _isInCooldown) && Manager.PlacedFlare == null;
        set
        {
            if (_isInCooldown == value)
                return;
            _isInCooldown = value;
            // It may come back as something else.
            if (!value)
                MissionPoint.NextModelUpdateScheduled = 0;
            ClearVisuals();
            RefreshContent();
            if (value)
                OnEnterCooldown();
        }
    }

    /// <summary>Until it is offered anew.</summary>
    public TimeSpan CooldownTime => MissionModel?.GetCooldownTime(Pipeline.Time, Ged.Instance) ?? TimeSpan.Zero;

    /// <summary>Whether the place goes on showing how long the mission rests. Those of the day are gone for good.</summary>
    public virtual bool LeavesTrace => !MissionPoint.Dynamic;

    /// <summary>The player's strength for such a mission; null where strength doesn't count.</summary>
    public virtual int? PlayerPower => Player.GetCurrentPowerLevel(Ged.Instance, FindRarer(ItemType.Hero) ?? ForcedCompanionId, FindRarer(ItemType.Weapon) ?? ForcedWeaponId);

    /// <summary>The strength of a whole team. The player gets one as soon as he looks at his first raiders.</summary>
    protected int TeamPower => Player.AttackTeam.Count == 0 ? Player.GetCurrentPowerLevel(Ged.Instance) : Player.GetCurrentTeamPowerLevel(
        Ged.Instance, Loadout.FindRarerTeam(Player, Pipeline, NeededRarity) ?? Player.AttackTeam, FindRarer(ItemType.Weapon) ?? Player.CurrentWeaponId);

    protected override bool ShowsPillar => base.ShowsPillar && !IsInCooldown;

    protected virtual Picture PillarPicture => MapAssetHolder.Instance.GetMissionPillar(DynamicRarity);

    protected override bool ShowsVisualization => !IsInCooldown;

    protected override bool ShowsSign => base.ShowsSign && (!IsInCooldown || LeavesTrace);

    private ItemRarity NeededRarity => MissionSubtype?.CardRarityRequirement ?? ItemRarity.Common;

    public static string GetMarkerId(string missionId) => "M-" + missionId;

    public override void Resurrect(bool newInstance)
    {
        base.Resurrect(newInstance);
        (_missionModel, _isInCooldown, MissionSubtype) = (null, false, null);
    }

    public void Initialize(MissionPoint missionPoint, MapMarkerType type, MapMarkerManager manager)
    {
        Initialize(manager, manager.GetMissionProperties(missionPoint.DerivedType));
        (base.MissionPoint, MarkerType, MarkerId, GeoPosition) = (missionPoint, type, GetMarkerId(missionPoint.Id), missionPoint.Position);
        // News of a marker that shows already.
        if (MissionSubtype != null)
            UpdateMissionPoint();
    }

    public override void OnLazyCreate()
    {
        UpdateMissionPoint();
        MissionSubtype = MissionPoint.GetEffectiveMissionSubtype(Ged.Instance, Player, Pipeline.Time);
        if (PillarRoot?.GetBelow<PictureView>(includeInactive: true) is { } pillar)
            pillar.Picture = PillarPicture;
        ClearVisuals();
        base.OnLazyCreate();
    }

    public override void OnDisappear()
    {
        ClearVisuals();
        _radarDot?.Owner.Destroy();
        _radarDot = null;
        base.OnDisappear();
    }

    public override void UpdateView(GeoCoordinates playerLocation)
    {
        // Since the last frame its mission may have ended, and nothing can be shown of that.
        var isAnother = UpdateMissionPoint();
        base.UpdateView(playerLocation);
        if (isAnother && MissionPoint.GetEffectiveMissionSubtype(Ged.Instance, Player, Pipeline.Time) is var subtype && subtype != MissionSubtype)
        {
            MissionSubtype = subtype;
            ClearVisuals();
            ManualFeatureVisibilityRefresh();
        }

        IsInCooldown = IsCompleted();
        _radarDot?.UpdateRadar(Transform.Position, Manager.Controller.GetViewRoot().Center.Transform.Position);
        if (HUD != null && _shownLevel != MissionLevel)
            RefreshContent();
    }

    public override void RefreshContent()
    {
        // A new day has begun, and the place has yet to find its next mission. The next update shows it.
        if (!MissionPoint.HasValues)
        {
            _shownLevel = -1;
            return;
        }

        base.RefreshContent();
        if (MissionSubtype == null)
            return;
        _shownLevel = MissionLevel;
        RefreshRadar();
        if (Visualization.Active && _visuals.Count == 0)
            CreateVisuals(MissionSubtype);
    }

    public override void Reveal()
    {
        ClearVisuals();
        base.Reveal();
    }

    public virtual bool IsCompleted() => MissionModel?.IsCompleted() == true;

    public override void OnFlarePlacement()
    {
        // An empty chest is full again for others.
        if (_isInCooldown)
            ClearVisuals();
        base.OnFlarePlacement();
    }

    /// <summary>The player has fought here as often as he may.</summary>
    public virtual bool OutOfTries() => false;

    public override bool IsInteractable() => base.IsInteractable() && !IsInCooldown;

    protected override bool IsFeatureVisible() =>
        MissionSubtype != null
        && !WaitForFirstReveal
        && !StoryManager.Instance.IsRigged(RiggedFeature.HideMapMarkers)
        && GameFeatureManager.Instance.IsEnabled(MissionSubtype.VisibilityRequirement, true);

    /// <summary>The mission was done just now, or before the marker came.</summary>
    protected virtual void OnEnterCooldown()
    {
    }

    /// <summary>Puts there what the mission is about, when it comes into sight.</summary>
    protected abstract void CreateVisuals(MissionSubtype subtype);

    /// <param name="template">What to put there.</param>
    /// <param name="at">In metres from the middle.</param>
    /// <param name="yaw">In degrees.</param>
    protected SceneObject Place(SceneObject template, Vector3 at = default, float yaw = 0)
    {
        var thing = PoolManager.PooledInstantiate(template, Visualization.Transform, Activation.TemplateState);
        (thing.Transform.LocalPosition, thing.Transform.LocalRotation) = (at, Angles.ToRotation(0, yaw));
        _visuals.Add(thing);
        return thing;
    }

    /// <summary>The same for who waits there.</summary>
    protected SceneObject PlaceFigure(SceneObject template, Vector3 at, float yaw)
    {
        var figure = Place(template, at, yaw);
        figure.Transform.LocalScale = new Vector3(MapAssetHolder.Instance.MapFigureScale);
        return figure;
    }

    /// <summary>Those who wait there, the commonest kind first.</summary>
    protected MissionFlavor_RotlingType[] GetRotlings()
    {
        if (MissionPoint.GetEffectiveMissionFlavor(Ged.Instance, Player, Pipeline.Time) is { } flavor)
            return [.. flavor.RotlingType.OrderByDescending(entry => entry.Weight)];
        s_log.Error(() => $"MissionFlavor is null for {MissionPoint.Name} of type {MissionPoint.Type} on region {MissionPoint.RegionId}!");
        return [];
    }

    protected void ClearVisuals()
    {
        _visuals.ForEach(thing => PoolManager.RecycleInstance(thing));
        _visuals.Clear();
    }

    private string? FindRarer(ItemType type) => Loadout.FindRarer(Player, Pipeline, type, NeededRarity);

    /// <summary>What the player can reach, he finds also behind himself.</summary>
    private void RefreshRadar()
    {
        var isShown = IsInRange && !IsInCooldown;
        if (isShown && _radarDot == null && MapMarkerHelper.GetContent(MarkerType, MissionPoint).RadarItem is { } template)
            _radarDot = World.Copy(template, Manager.Controller.GetViewRoot().RadarView.Transform).Get<RadarMarker>();
        _radarDot?.Owner.Active = isShown;
    }

    private bool UpdateMissionPoint() => MissionPoint.Update(Pipeline, Ged.Instance, Player, Manager.PlayerController);
}
