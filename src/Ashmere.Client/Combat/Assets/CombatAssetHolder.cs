namespace Ashmere.Combat;

using Korvane.Sdk.Core;

/// <summary>
/// What designers made for fights, by the ids that the game's data and the fight's model use. Only bundles write into it,
/// when they have brought a missing cover or backdrop.
/// </summary>
public sealed partial class CombatAssetHolder : AssetHolder<CombatAssetHolder>
{
    public WeaponAsset[] Weapons { get; set; } = [];
    public HeroAsset[] Heroes { get; set; } = [];

    /// <summary>For heroes who need nothing of their own.</summary>
    public HeroAsset DefaultHero { get; set; } = new();

    public List<RotlingDefinitions> Rotlings { get; set; } = [];
    public RescueeAsset[] Rescuees { get; set; } = [];

    /// <summary>The player's own, by what they hold and whose face he chose.</summary>
    public Func<WeaponClass, string, SceneObject> Hands { get; set; } = (_, _) => new SceneObject("Hands");

    public SceneObject? Scope { get; set; }
    public SceneObject? DefaultCrosshair { get; set; }
    public SceneObject? Throwable { get; set; }

    /// <summary>Shows on the ground where a grenade will go off, a metre in radius.</summary>
    public SceneObject? ThrowTarget { get; set; }

    public SceneObject? ThrowableExplosion { get; set; }
    public SceneObject? ThrowableAirExplosion { get; set; }

    /// <summary>By the ids of the throwables that go off in a way of their own.</summary>
    public Dictionary<string, SceneObject?> OwnExplosions { get; set; } = [];
    public SceneObject? ShadowBlob { get; set; }
    public GoreEffect GoreEffects { get; set; } = new();

    /// <summary>Where nothing better fits the surface.</summary>
    public SceneObject? HitEffect { get; set; }

    public List<MaterialDependentHitEffect> MaterialDependentHitEffects { get; set; } = [];
    public SceneObject? RotlingHealthBar { get; set; }
    public SceneObject? CombatNotification { get; set; }

    /// <summary>The layers that a shot can hit.</summary>
    public int ShootMask { get; set; } = Layers.Everything;

    public List<CoverVisual> CoverVisuals { get; set; } = [];
    public List<Hat> Hats { get; set; } = [];
    public List<MissionEnvironment> HumanEnemyEnvironments { get; set; } = [];
    public List<MissionEnvironment> RaiderBaseEnvironments { get; set; } = [];
    public List<MissionEnvironment> PvpEnvironments { get; set; } = [];
    public List<MissionEnvironment> InfestedSiteEnvironments { get; set; } = [];
    public List<MissionEnvironment> HumanBossEnvironments { get; set; } = [];
    public List<MissionEnvironment> RescueeEncounterEnvironments { get; set; } = [];
    public List<MissionEnvironment> BaitEnvironments { get; set; } = [];
    public List<MissionEnvironment> TournamentEnvironments { get; set; } = [];
    public List<MissionEnvironment> EncounterEnvironments { get; set; } = [];
    public List<MissionEnvironment> FTUEEnvironments { get; set; } = [];
    public List<MissionEnvironment> EventEncounterEnvironments { get; set; } = [];
    public List<MissionEnvironment> EventInfestationEnvironments { get; set; } = [];
    public List<PropAsset> Props { get; set; } = [];
    public List<PropAsset> TournamentProps { get; set; } = [];
    public List<RotlingIntroductionAsset> RotlingIntroductions { get; set; } = [];
    public SceneObject? ImpactFlash { get; set; }
    public SceneObject? ImpactHeadshotFlash { get; set; }
    public SceneObject? Ricochet { get; set; }
    public SceneObject? WinterBreathing { get; set; }
    public SceneObject? MeleeAOEEffect { get; set; }

    /// <summary>Of the ground that the player plays on, when it is a real one.</summary>
    public SceneObject? ARMovementBounds { get; set; }

    public SceneObject? ARPointCloudParticles { get; set; }
    public SceneObject? ARLookUpSign { get; set; }
    public SceneObject? ARPlacementMarker { get; set; }

    /// <summary>How far heroes lower their weapons towards those who crawl, from 0 to 1, by the distance in metres.</summary>
    public Func<float, float> AimDownDistanceCurve { get; set; } = _ => 0;

    /// <summary>Has another thread build where the next fights may happen: each place would else stop the game for a moment.</summary>
    public Task BuildPlacesAhead()
    {
        List<IBuiltWhenSeen> parts = [.. EncounterEnvironments.SelectMany(place => place.Settings?.PartsOfThisHour ?? [])];
        return Task.Run(() => parts.ForEach(part => part.Build()));
    }

    public MissionEnvironment? GetMissionEnvironment(string envName) => new[]
    {
        HumanEnemyEnvironments, RaiderBaseEnvironments, PvpEnvironments, InfestedSiteEnvironments, HumanBossEnvironments,
        RescueeEncounterEnvironments, BaitEnvironments, TournamentEnvironments, EncounterEnvironments, EventEncounterEnvironments,
        EventInfestationEnvironments, FTUEEnvironments,
    }.Select(list => FindMission(list, envName)).FirstOrDefault(environment => environment != null);

    public static MissionEnvironment? FindMission(List<MissionEnvironment> list, string envName) => list.Find(environment => environment.Name == envName);

    public CoverVisual? GetCoverVisual(string id) => CoverVisuals.Find(cover => cover.Id == id);

    public PropAsset? GetProp(string id) => Props.Find(prop => prop.Id == id);

    public PropAsset? GetTournamentProp(string id) => TournamentProps.Find(prop => prop.Id == id);

    public SceneObject[]? GetHatTemplates(string id) => Hats.Find(hat => hat.Name == id)?.Object3D;

    public WeaponAsset GetWeapon(string id) => Array.Find(Weapons, weapon => weapon.Id == id) ?? throw new ArgumentException($"No weapon found for {id}");

    public HeroAsset GetHero(string id) => Array.Find(Heroes, hero => hero.Id == id) ?? DefaultHero;

    public RescueeAsset GetRescuee(string id) => Array.Find(Rescuees, rescuee => rescuee.Id == id) ?? throw new ArgumentException($"No Rescuee found for {id}");

    public RotlingIntroductionAsset? GetRotlingIntroductionAsset(RotlingType rotlingType) =>
        RotlingIntroductions.Find(introduction => introduction.RotlingType == rotlingType);

    public RotlingDefinitions GetRotling(RotlingType rotlingType) =>
        Rotlings.Find(rotling => rotling.RotlingType == rotlingType) ?? throw new ArgumentException($"No rotling found for {rotlingType}");

    /// <summary>Null when designers named none.</summary>
    public static List<SceneObject>? GetRotlingObjects(RotlingDefinitions definitions) =>
        definitions.RotlingAssetIds.Count == 0 ? null : definitions.RotlingAssetIds.ConvertAll(SpriteDefinitions.Instance.GetObject3D);

    public static List<SceneObject> GetRotlingObjects(string rotlingAssetId) => [SpriteDefinitions.Instance.GetObject3D(rotlingAssetId)];

    /// <summary>The asset's place among those of its type.</summary>
    public int GetRotlingAssetId(RotlingType rotlingType, string assetId) =>
        Math.Max(0, Rotlings.Find(rotling => rotling.RotlingType == rotlingType && rotling.RotlingAssetIds.Contains(assetId))?.RotlingAssetIds.IndexOf(assetId) ?? 0);

    public RotlingType GetRotlingType(string rotlingAssetId) =>
        Rotlings.Find(rotling => rotling.RotlingAssetIds.Contains(rotlingAssetId))?.RotlingType ?? RotlingType.Regular;

    public List<MissionEnvironment> GetRequiredEnvironments(MissionType missionType) => missionType switch
    {
        MissionType.InfestedSite or MissionType.DynamicInfestedSite => InfestedSiteEnvironments,
        MissionType.Encounter or MissionType.DynamicEncounter => [.. EncounterEnvironments, .. RescueeEncounterEnvironments],
        MissionType.HumanRaiders => HumanEnemyEnvironments,
        MissionType.HumanBoss => HumanBossEnvironments,
        MissionType.Bait => BaitEnvironments,
        MissionType.Pvp => PvpEnvironments,
        MissionType.RaiderBase => RaiderBaseEnvironments,
        _ => throw new ArgumentException($"No Environment for mission type: {missionType}"),
    };
}
