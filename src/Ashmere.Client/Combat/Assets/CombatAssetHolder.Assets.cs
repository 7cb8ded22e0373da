/*
 * Holds the entry types of the combat catalogue, which are nearly all plain data set at creation
 * and found again by id, name or type through the holder's lookups. Two of them also take part in
 * loading. A CoverVisual without a template is fetched by its asset id and has the template
 * written into it, and a MissionEnvironment tells from its scene object whether its three
 * backdrops are present or must come from a bundle.
 */
namespace Ashmere.Combat;

using Ashmere.Audio;

// The entries of the catalogue.
public sealed partial class CombatAssetHolder
{
    /// <summary>
    /// GetWeapon throws for an id without an entry, so a weapon needs one even if all its optional
    /// objects are left out.
    /// </summary>
    public sealed class WeaponAsset
    {
        public required string Id { get; init; }
        public SceneObject? MuzzleFlash { get; init; }
        public SceneObject? Tracer { get; init; }
        public SceneObject? Casing { get; init; }

        /// <summary>What hands do with it, in place of the clips of the same names.</summary>
        public Dictionary<string, Clip>? Animator { get; init; }

        public WeaponAudioProfile AudioProfile { get; init; } = new();

        /// <summary>Stays in what it hit, like an arrow.</summary>
        public SceneObject? HitObject { get; init; }

        public SceneObject? CustomCrosshair { get; init; }
        public SceneObject? CustomScope { get; init; }
    }

    /// <summary>
    /// GetHero falls back on DefaultHero for an unknown id, which is why the id may stay empty
    /// here.
    /// </summary>
    public sealed class HeroAsset
    {
        public string Id { get; init; } = "";
        public SceneObject? MuzzleFlash { get; init; }
        public SceneObject? BloodHit { get; init; }
        public SceneObject? Tracer { get; init; }
        public SceneObject? Casing { get; init; }
        public HeroAudioProfile AudioProfile { get; init; } = new();
    }

    /// <summary>
    /// GetRotling throws for a type without an entry. The order of the asset ids matters, because
    /// GetRotlingAssetId hands out an asset's index in this list.
    /// </summary>
    public sealed class RotlingDefinitions
    {
        public required RotlingType RotlingType { get; init; }

        /// <summary>3D objects of the sprite catalogue; each rotling takes any of them.</summary>
        public List<string> RotlingAssetIds { get; init; } = [];

        public RotlingAudioProfile AudioProfile { get; init; } = new();
    }

    public sealed record RescueeAsset(string Id, SceneObject Template);

    /// <summary>
    /// Props and TournamentProps are searched apart, so the same id may stand in both with
    /// different templates.
    /// </summary>
    public sealed class PropAsset
    {
        public required string Id { get; init; }
        public required SceneObject Template { get; init; }
        public Vector3 PositionOffset { get; init; }

        /// <summary>Degrees.</summary>
        public float RotationYOffset { get; init; }
    }

    /// <param name="RotlingAssetBundleId">An asset whose bundle the introduction needs.</param>
    public sealed record RotlingIntroductionAsset(RotlingType RotlingType, string RotlingAssetBundleId, string AssetBundleTag);

    public sealed class GoreEffect
    {
        public SceneObject? BloodEffect { get; init; }
        public SceneObject? BloodProjector { get; init; }
        public SceneObject? GorePart { get; init; }
        public SceneObject? GoreLimb { get; init; }
        public SceneObject? GoreHead { get; init; }
    }

    public readonly record struct MaterialDependentHitEffect(HitEffect Id, SceneObject? HitEffect);

    /// <summary>
    /// While Template is null the cover counts as missing, and loading it needs both the tag and
    /// the asset id; LoadAssetbundlesForCovers throws if either is empty.
    /// </summary>
    public sealed class CoverVisual
    {
        public required string Id { get; init; }
        public string AssetBundleTag { get; init; } = "";
        public string TemplateAssetId { get; init; } = "";

        /// <summary>Null until its bundle has brought it.</summary>
        public SceneObject? Template { get; set; }

        public List<CoverDestructionEffect> DestructionFX { get; init; } = [];
    }

    /// <param name="HealthPoint">Plays when the cover's health falls below it.</param>
    public sealed record CoverDestructionEffect(float HealthPoint, SceneObject Template);

    /// <summary>
    /// GetMissionEnvironment searches many lists by name and returns the first match, so a name
    /// used twice hides the later entry.
    /// </summary>
    public sealed class MissionEnvironment
    {
        public required string Name { get; init; }

        /// <summary>The bundle of its backdrops.</summary>
        public string AssetBundleTag { get; init; } = "";

        /// <summary>Carries a <see cref="CombatEnvironment"/>.</summary>
        public SceneObject? Object3D { get; init; }

        /// <summary>
        /// These three ids matter only while a backdrop is missing. Then all three must be filled
        /// in, even if a single material is lacking.
        /// </summary>
        public string DayMaterialAssetId { get; init; } = "";
        public string DuskOrDawnMaterialAssetId { get; init; } = "";
        public string NightMaterialAssetId { get; init; } = "";
        /// <summary>
        /// Ties the environment to every cover in the catalogue, not to a selection.
        /// </summary>
        public bool HasCovers { get; init; }

        /// <summary>
        /// Looked up anew at each read; null without an Object3D or when that carries no
        /// CombatEnvironment.
        /// </summary>
        internal CombatEnvironment? Settings => Object3D?.Get<CombatEnvironment>();

        /// <summary>
        /// False as well when Settings is null, since the pattern fails on null. Day and dusk
        /// without night also give false. The dialogue settings are not asked.
        /// </summary>
        internal bool HasBackdrops => Settings is
        {
            DaySettings.BackgroundMaterial: not null, DuskOrDawnSettings.BackgroundMaterial: not null, NightSettings.BackgroundMaterial: not null
        };

        internal string[] MaterialAssetIds => [DayMaterialAssetId, DuskOrDawnMaterialAssetId, NightMaterialAssetId];
    }

    public sealed record Hat(string Name, SceneObject[] Object3D);
}
