namespace Ashmere.Content.Figures.Motion;

using System.Collections.Concurrent;
using static Ashmere.Content.Figures.Motion.Words;

/// <summary>How the living move: in fights, in menus and on the map. One controller for each class of weapon.</summary>
public static class HeroMotion
{
    private static readonly ConcurrentDictionary<WeaponClass, AnimatorController> s_controllers = [];

    /// <summary>Those of dialogues follow those for pictures, and their scripts count on that order.</summary>
    private static readonly Action<Stance, Hold, float>[] s_photos = [.. HeroClips.Photos, .. Talking.Poses];

    private static readonly AnimatorTransition s_cheer = To("Upgrade", 0.35f, "upgrade");

    public static AnimatorController Of(WeaponClass weapon) => s_controllers.GetOrAdd(weapon, Create);

    /// <summary>Rounds of the pedals in a second.</summary>
    public static float BikePace(IAnimationValues values) => 1.4f * values.GetFloat("MoveSpeed");

    private static AnimatorController Create(WeaponClass weapon)
    {
        var hold = Hold.Of(weapon);
        var melee = weapon == WeaponClass.Melee;
        return new AnimatorController
        {
            Rig = Skeleton.Rig,
            Parameters =
            [
                .. Floats("speedX", "speedY", "turning", "aimDirection", "aimDownAmount", "coverDirection", "rangedVariation", "meleeVariation", "MoveSpeed", "takesAim"),
                .. Bools("melee", "raiseWeapon", "struggle", "inCover", "duck", "retreating", "stunned", "intro", "attackCrawling"),
                .. Bools("menu", "loadout", "photobooth", "map", "tolvarsBike", "upgrade", "Combat101"),
                .. Triggers("attack", "damage", "aoe", "stun", "loseStruggle", "endEscape", "insertA", "insertB", "flareStart", "flarePlaying", "farhavenMap"),
                new("photoboothIndex", AnimatorParameterKind.Integer),
                new("leftHandIKStrength", Start: melee ? 0 : 1), .. OpeningScene.Parameters,
            ],
            Layers =
            [
                new AnimatorLayer("Base", [.. Fight(hold), .. OpeningScene.Companion(hold), .. Posed(hold)])
                {
                    FromAny = [To("Escape", 0.2f, "loseStruggle"), To("Stunned", 0.08f, "stun")]
                },
                new AnimatorLayer("Weapon", Weapon(hold, melee)) { Mask = Skeleton.Mask(Bone.Spine, Bone.LeftHand) },
                new AnimatorLayer("Reaction",
                    Nothing("None", To("Flinch", 0.05f, "damage")),
                    Once("Flinch", 0.45f, HeroClips.Flinch, After(0.5f, "None", 0.2f))) { Mask = Skeleton.Mask(Bone.Spine, Bone.Head, 0.6f) },
            ],
        };
    }

    private static AnimatorState[] Fight(Hold hold)
    {
        var caught = To("Struggle", 0.15f, "struggle");
        return
        [
            Loop("Idle", 4.2f, (body, time, _) => HeroClips.Stand(body, hold, time),
            [
                // Posed figures are shown in the frame in which they are made.
                To("Map", 0, "map"), To("Photobooth0", 0, "photobooth"), To("Loadout", 0, "loadout"), To("Menu", 0, "menu"),
                OpeningScene.Begins, caught, To("Duck", 0.2f, "duck"), To("Intro", 0.3f, "intro"), s_cheer, .. WhenMoving("Move"),
            ]),
            Loop("Move", Gait.Pace, (body, time, values) => HeroClips.Walk(body, hold, Gait.From(values), time),
                caught, To("Dodgeroll", 0.1f, "duck", Above("speedX", 0.35f)), To("Dodgeroll", 0.1f, "duck", Below("speedX", -0.35f)), To("Duck", 0.2f, "duck"),
                WhenStanding("Idle")),
            Loop("Duck", 3.6f, (body, time, values) => HeroClips.Crouch(body, hold, time, values), caught, To("Idle", 0.25f, Off("duck"))),
            Once("Dodgeroll", 0.7f, (body, time, values) => HeroClips.Dive(body, hold, time, MathF.Sign(values.GetFloat("speedX"))), After(0.85f, "Duck", 0.12f)),
            Loop("Intro", 5, (body, time, _) => HeroClips.Wait(body, hold, time), OpeningScene.Begins, caught, To("Idle", 0.35f, Off("intro"))),
            Loop("Struggle", 0.9f, (body, time, _) => HeroClips.Wrestle(body, time), To("Idle", 0.25f, Off("struggle"))),
            Loop("Stunned", 1.8f, (body, time, _) => HeroClips.Reel(body, hold, time), After(0.2f, "Idle", 0.3f, Off("stunned"))),
            Loop("Escape", 0.62f, (body, time, _) => HeroClips.Flee(body, time), To("Idle", 0.3f, "endEscape")),
        ];
    }

    /// <summary>On the map, in menus and before the camera.</summary>
    private static AnimatorState[] Posed(Hold hold) =>
    [
        Loop("Map", Walking.MapPace, Walking.OnMap, [new(0, "OnStep"), new(0.5f, "OnStep")],
        [
            To("Flare", 0.25f, "flareStart"), To("PaperMap", 0.3f, "farhavenMap"), To("Idle", 0.15f, Off("map")), To("Bike", 0.15f, "tolvarsBike")
        ]),
        Loop(
            "Bike", BikePace, (body, time, _) => HeroClips.Ride(body, time), To("Flare", 0.25f, "flareStart"), To("PaperMap", 0.3f, "farhavenMap"),
            To("Map", 0.15f, Off("tolvarsBike"))),
        Once("PaperMap", 6, HeroClips.ReadMap, [new(0.03f, "OnPaperMapUnfold"), new(0.93f, "OnPaperMapFold")], [After(0.95f, "Map", 0.3f)]),
        Once(
            "Flare", 3, HeroClips.FireFlare, [new(0.08f, "OnFlareGunSpawn"), new(0.4f, "OnFlareShoot"), new(0.9f, "OnFlareGunDestroy")],
            [After(0.95f, "Map", 0.3f, "flarePlaying")]),
        Loop(
            "Menu", 4.6f, (body, time, _) => HeroClips.Stand(body, hold, time), s_cheer, To("Idle", 0.15f, Off("menu")), To("InsertA", 0.3f, "insertA"),
            To("InsertB", 0.3f, "insertB")),
        Loop(
            "Loadout", 4.6f, (body, time, _) => HeroClips.Stand(body, hold, time), s_cheer, To("Idle", 0.15f, Off("loadout")), To("InsertA", 0.3f, "insertA"),
            To("InsertB", 0.3f, "insertB")),
        Once("InsertA", 2.6f, (body, time, _) => HeroClips.LookAround(body, hold, time), s_cheer, After(0.88f, "Loadout", 0.3f, "loadout"), After(0.88f, "Menu", 0.3f)),
        Once("InsertB", 2.2f, (body, time, _) => HeroClips.CheckWeapon(body, hold, time),
            hold.LeftHanded ? [] : [new(0.25f, "OnMagazineOut"), new(0.6f, "OnSlideBack"), new(0.7f, "OnSlideRack")],
            [s_cheer, After(0.88f, "Loadout", 0.3f, "loadout"), After(0.88f, "Menu", 0.3f)]),
        Loop("Upgrade", 4.6f, (body, time, _) => Cheering.Raise(body, time, hold.LeftHanded ? -1 : 1),
            To("Loadout", 0.3f, Off("upgrade"), "loadout"), To("Menu", 0.3f, Off("upgrade"), "menu"), To("Idle", 0.3f, Off("upgrade"))),
        .. s_photos.Select((_, index) => Photo(hold, index)),
    ];

    /// <summary>One way to stand for a picture; every other one is a blend away.</summary>
    private static AnimatorState Photo(Hold hold, int index) => Loop(
        $"Photobooth{index}", 4, (body, time, values) => s_photos[index](body, hold, time),
        index == HeroClips.EmptyHanded ? [new(0, "HideWeapon"), new(0, "RevealPicklejar"), new(0, "RevealPickle")] : index == HeroClips.Aiming ? [new(0.4f, "OnShotEffects")] : [],
        [
            To("Idle", 0.15f, Off("photobooth")),
            .. s_photos.Select((_, other) => To(
                $"Photobooth{other}", 0.35f, new AnimatorCondition("photoboothIndex", Comparison.Equal, other))).Where((_, other) => other != index),
        ]);

    private static AnimatorState[] Weapon(Hold hold, bool melee)
    {
        AnimatorTransition lower = To("Lowered", 0.3f, Off("raiseWeapon")), attack = To("Attack", 0.04f, "attack");
        Movement aim = (body, time, values) => HeroClips.Aim(body, hold, time, values, lowered: values.GetFloat("takesAim"));
        AnimatorTransition[] attacks = melee ? [attack] : [To("TakeAim", 0.06f, "attack", Above("takesAim", 0.5f)), attack];
        AnimatorTransition[] home = [After(0.8f, "CoverAim", 0.1f, "inCover"), After(0.8f, "WeaponRaised", 0.1f)];
        return
        [
            Nothing("Lowered", To("CoverAim", 0.25f, "raiseWeapon", "inCover"), To("WeaponRaised", 0.25f, "raiseWeapon")),
            Loop("WeaponRaised", 3.1f, aim, [To("Sweep", 0.08f, "aoe"), .. attacks, lower]),
            Loop("CoverAim", 3.1f, aim, [.. attacks, lower, To("WeaponRaised", 0.15f, Off("inCover"))]),
            Once("TakeAim", 0.4f, (body, time, values) => HeroClips.TakeAim(body, hold, time, values), After(1, "Attack", 0.02f), lower),
            melee
                ? Once(
                    "Attack", 0.75f, (body, time, values) => HeroClips.Strike(body, hold, time, values),
                    [new(0.1f, "OnChangeMeleeDirection", "Left"), new(0.42f, "AttackConnect")], home)
                : Once("Attack", 0.4f, (body, time, values) => HeroClips.Shoot(body, hold, time, values), [new(0.02f, "AttackConnect")], home),
            Once(
                "Sweep", 1, (body, time, _) => HeroClips.Sweep(body, hold, time), [new(0.4f, "OnAOEAttackConnect"), new(0.41f, "OnAOEAttackEffects")],
                [After(0.85f, "WeaponRaised", 0.15f)]),
        ];
    }
}
