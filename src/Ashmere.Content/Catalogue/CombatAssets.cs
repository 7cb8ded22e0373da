/*
 * Gathers what a fight shows and plays into one CombatAssetHolder. Create reads weapons, heroes
 * and rescuees from the game data and rotling types from the table of figures, and makes an asset
 * of each; effects, places, covers, props and hats are listed by hand. Weapon and Hero pick
 * effects by weapon class through TracerOf and IsGun, so a new entry of a known class needs no
 * change here. Cover and Prop both start from CoverModel.Create and add the components that their
 * kind of object needs.
 */
namespace Ashmere.Content;

using Ashmere.Combat;
using Ashmere.Content.Effects;
using Ashmere.Content.Figures;
using Ashmere.Content.Figures.Motion;
using Ashmere.Content.Screens;
using Ashmere.Content.Sounds;
using Ashmere.Content.Weapons;
using static Ashmere.Combat.CombatAssetHolder;

/// <summary>The designers' part of fights. New weapons, heroes and rotlings find theirs by their class or type.</summary>
public static class CombatAssets
{
    /// <summary>
    /// The lists below spread this into collections of their own, so a change to one of them
    /// doesn't reach the others.
    /// </summary>
    private static readonly MissionEnvironment[] s_everywhere = [FightPlaces.Street, FightPlaces.Yard, FightPlaces.Quay];

    /// <summary>
    /// Missing tables in the game data count as empty. Rescuees take survivors in turn and start
    /// over when these run out: with 4 survivors, the fifth rescuee looks like the first. The
    /// aiming curve is an angle as a share of 45 degrees, at most 1: a distance of 0.9 or less
    /// gives 1, and 1.8 gives about 0.59.
    /// </summary>
    public static CombatAssetHolder Create()
    {
        // Falls back to the container's game data when there is no current instance.
        var ged = Ged.Instance ?? GedContainer.Ged;
        return new CombatAssetHolder
        {
            Weapons = [.. (ged.Weapon ?? []).Select(Weapon)],
            Heroes = [.. (ged.Hero ?? []).Select(Hero)],
            Rotlings = [.. Figures.Rotlings.All.Keys.Select(type => new RotlingDefinitions
            {
                RotlingType = type, RotlingAssetIds = [$"Rotling{type}"], AudioProfile = RotlingSounds.ProfileOf(type),
            })],
            RotlingIntroductions = [.. Figures.Rotlings.All.Keys.Select(type => new RotlingIntroductionAsset(type, $"Introduction{type}", ""))],
            Rescuees = [.. (ged.Rescuee ?? []).Select((rescuee, i) => new RescueeAsset(rescuee.Id, Cast.Survivor(i % Strangers.Survivors.Count)))],
            Hands = Figures.Hands.Of,
            GoreEffects = new GoreEffect
            {
                BloodEffect = FightEffects.MossBurst, BloodProjector = RotlingRemains.Stain, GorePart = RotlingRemains.Stump, GoreLimb = RotlingRemains.Limb,
                GoreHead = RotlingRemains.Head
            },
            HitEffect = FightEffects.Impact,
            MaterialDependentHitEffects =
            [
                new(Combat.HitEffect.Default, FightEffects.Impact), new(Combat.HitEffect.Metal, FightEffects.MetalImpact),
                new(Combat.HitEffect.Glass, FightEffects.GlassImpact), new(Combat.HitEffect.Wood, FightEffects.WoodImpact),
                new(Combat.HitEffect.Concrete, FightEffects.ConcreteImpact),
            ],
            // From breast height, and an arm goes no lower than half way down.
            AimDownDistanceCurve = static distance => MathF.Min(MathF.Atan2(0.9f, distance) / (MathF.PI / 4), 1),
            Scope = ScopeDesign.Scope,
            DefaultCrosshair = Screens.CombatHUDDesign.Crosshair,
            Throwable = CreateThrowable(),
            ThrowTarget = FightEffects.ThrowTarget,
            ThrowableExplosion = FightEffects.Explosion,
            ThrowableAirExplosion = FightEffects.AirExplosion,
            OwnExplosions = new() { ["Hornets"] = FightEffects.Swarm, ["Applejack"] = FightEffects.Blaze, ["Spillway"] = FightEffects.Flood },
            ImpactFlash = FightEffects.DustBurst,
            ImpactHeadshotFlash = FightEffects.HeadshotFlash,
            Ricochet = FightEffects.Ricochet,
            WinterBreathing = FightEffects.WinterBreath,
            MeleeAOEEffect = FightEffects.Shockwave,
            RotlingHealthBar = FightLabels.HealthBar,
            CombatNotification = FightLabels.Notification,
            ShootMask = ~Layers.Mask("Ragdoll", "FPSAvatar", "UI", "UI3D"),
            CoverVisuals =
            [
                // What companions hide behind, by the level of the perk for it.
                Cover("1", Covers.Sandbags), Cover("2", Covers.Barrier), Cover("3", Covers.Bulwark),
                Cover("Sandbags", Covers.Sandbags), Cover("Crates", Covers.Crates), Cover("Barrier", Covers.Barrier), Cover("Drums", Covers.Drums),
            ],
            Props = [BurstingBarrel.Create(Prop("ExplodingBarrel", BurstingBarrel.Whole(), HitEffect.Metal)), Car(), Fence()],
            InfestedSiteEnvironments = [FightPlaces.Street, FightPlaces.Quay],
            EncounterEnvironments = [.. s_everywhere],
            RescueeEncounterEnvironments = [FightPlaces.Quay, FightPlaces.Yard],
            HumanEnemyEnvironments = [.. s_everywhere],
            HumanBossEnvironments = [FightPlaces.Street],
            RaiderBaseEnvironments = [FightPlaces.Yard, FightPlaces.Quay],
            BaitEnvironments = [FightPlaces.Yard],
            PvpEnvironments = [FightPlaces.Street],
            TournamentProps = [Falling(CupWeather.Confetti), Falling(CupWeather.Petals), Falling(CupWeather.Snow)],
            TournamentEnvironments = [FightPlaces.Cup],
            FTUEEnvironments = [FightPlaces.UrbanAlley, .. FightPlaces.Lamps, .. FightPlaces.Story],
            Hats = [new("Winter", [Hat("Winter", SeasonalHats.Winter())]), new("Harvest", [Hat("Harvest", SeasonalHats.Harvest())])],
            ARMovementBounds = FloorAssets.MovementBounds(),
            ARPointCloudParticles = FloorAssets.PointCloud(),
            ARLookUpSign = FloorAssets.LookUpSign(),
            ARPlacementMarker = FloorAssets.PlacementMarker(),
        };
    }

    /// <summary>
    /// Flash and casings are for guns only. A melee weapon has its own look as the tracer, since it
    /// is seen flying when thrown. What stays in the target is an arrow for a bow and the blade
    /// itself for a bladed weapon; anything else, such as a blunt weapon, leaves null.
    /// </summary>
    private static WeaponAsset Weapon(Weapon weapon) => new()
    {
        Id = weapon.Id,
        MuzzleFlash = IsGun(weapon.WeaponClass) ? FightEffects.MuzzleFlash : null,
        Tracer = weapon.WeaponClass == WeaponClass.Melee ? FightEffects.Thrown(WeaponLooks.Of(weapon.Id, weapon.WeaponClass)) : TracerOf(weapon.WeaponClass),
        Casing = IsGun(weapon.WeaponClass) ? FightEffects.Cases : null,
        HitObject = weapon.WeaponClass == WeaponClass.Bow ? FightEffects.StuckArrow
            : WeaponLooks.Of(weapon.Id, weapon.WeaponClass) is { IsBlade: true } blade ? FightEffects.StuckBlade(blade)
            : null,
        Animator = HandsMotion.Overrides(weapon.WeaponClass),
        AudioProfile = CombatSounds.ProfileOf(weapon),
    };

    /// <summary>
    /// Unlike a weapon, a hero with a melee class gets no tracer, because TracerOf gives null for
    /// it.
    /// </summary>
    private static HeroAsset Hero(Hero hero)
    {
        // Membership in this list of ids decides both the effect of a hit and the set of sounds.
        var isRaider = AssetBundleHelpers.HumanEnemiesIds.Contains(hero.Id);
        return new()
        {
            Id = hero.Id,
            MuzzleFlash = IsGun(hero.WeaponClass) ? FightEffects.MuzzleFlash : null,
            // Of those whom raiders hit, only the player sees blood.
            BloodHit = isRaider ? FightEffects.Wound : FightEffects.MossBurst,
            Tracer = TracerOf(hero.WeaponClass),
            AudioProfile = CombatSounds.HeroProfileOf(hero.WeaponClass, isRaider),
        };
    }

    /// <summary>Its look comes with the throwable that the player chose.</summary>
    private static SceneObject CreateThrowable()
    {
        // Holds just the physics and the controller, shared by whatever is thrown.
        var throwable = new SceneObject("Throwable");
        throwable.Add(new SphereCollider { Radius = 0.08f });
        throwable.Add(new Korvane.Engine.Body { Mass = 0.75f, Pushes = false });
        throwable.Add(new ThrowableController());
        return throwable;
    }

    /// <summary>
    /// The bow must be asked about first, as IsGun is false for it and it would end with null.
    /// Melee and throwables do end there.
    /// </summary>
    private static SceneObject? TracerOf(WeaponClass kind) => kind == WeaponClass.Bow ? FightEffects.Arrow : IsGun(kind) ? FightEffects.Tracer : null;

    /// <summary>
    /// Names the exceptions, so a weapon class added later counts as a gun, with flash, casings and
    /// tracer, until it is listed here.
    /// </summary>
    private static bool IsGun(WeaponClass kind) => kind is not (WeaponClass.Bow or WeaponClass.Melee or WeaponClass.Throwable);

    /// <summary>
    /// The name goes to the mesh as it is and to the object with a suffix: "Winter" gives
    /// "WinterHat". Collider and body let the hat move as an object of its own.
    /// </summary>
    private static SceneObject Hat(string name, MeshBuilder mesh)
    {
        var hat = new SceneObject($"{name}Hat") { Tag = "Hat" };
        hat.Add(new MeshView { Mesh = mesh.ToMesh(name) });
        hat.Add(new SphereCollider { Radius = 0.12f });
        hat.Add(new Korvane.Engine.Body { Mass = 0.2f, Pushes = false });
        hat.Add(new CombatEventHatView());
        return hat;
    }

    /// <summary>
    /// Takes a builder and not a finished look, so entries that share one, such as "1" and
    /// "Sandbags", still get templates of their own.
    /// </summary>
    private static CoverVisual Cover(string id, Func<CoverLook> build)
    {
        // Built once per cover, so that the model and the effects of its destruction come from the
        // same look.
        var look = build();
        var cover = CoverModel.Create(id, look);
        cover.Add(new CoverView());
        return new CoverVisual { Id = id, Template = cover, DestructionFX = look.CreateEffects() };
    }

    /// <summary>
    /// The surface decides which hit effect fits the prop, and falls is passed on to the model. The
    /// turn isn't applied to the template but kept beside it as an offset.
    /// </summary>
    private static PropAsset Prop(string id, MeshBuilder mesh, HitEffect surface, float turn = 0, bool falls = true)
    {
        var prop = CoverModel.Create(id, mesh, falls);
        prop.Add(new CombatCollider { HitEffect = surface });
        prop.Add(new NavMeshColliderIdentifier());
        // Needs the finished model, as the view is given the Animator found on it.
        prop.Add(new PropView { StateMachine = prop.Get<Animator>() });
        return new PropAsset { Id = id, Template = prop, RotationYOffset = turn };
    }

    /// <summary>Over the heads of those who fight.</summary>
    private static PropAsset Falling(SceneObject weather) => new() { Id = weather.Name, Template = weather, PositionOffset = new Vector3(0, 6.5f, 9) };

    /// <summary>
    /// The one prop here that is told not to fall. It is furnished after Prop has built it, in
    /// place, so the returned asset already has the changes.
    /// </summary>
    private static PropAsset Car()
    {
        var car = Prop("Car", Environments.Props.Car(Color.Hex("#4F8791")), HitEffect.Metal, turn: 64, falls: false);
        PackedCar.Furnish(car.Template);
        return car;
    }

    /// <summary>
    /// Starts from a common prop, which falls by default, and adds a swinging sign and a view of
    /// its own. The sign hangs on the child named "CoverBody", so the model must keep a part of
    /// that name.
    /// </summary>
    private static PropAsset Fence()
    {
        var fence = Prop("Fence", Environments.Props.Fence(3.6f), HitEffect.Wood);
        var sign = SwingingSign.Create();
        sign.Transform.LocalPosition = new Vector3(0.7f, 0.84f, -0.1f);
        // It falls with the boards.
        fence.Template.Find("CoverBody")!.AddChild(sign);
        // Made before the view, which takes it as its BreakingCollider.
        var middle = fence.Template.AddChild(new SceneObject("Middle"));
        fence.Template.Add(new CombatFenceView { BreakingCollider = middle });
        return fence;
    }
}
