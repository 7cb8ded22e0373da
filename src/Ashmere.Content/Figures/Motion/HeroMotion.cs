using System.Collections.Concurrent;
using Ashmere.Model.Content;
using Korvane.Engine;

namespace Ashmere.Content.Figures.Motion;

/// <summary>How the living move: in fights, in menus and on the map. One controller for each class of weapon.</summary>
public static class HeroMotion
{
    private static readonly float[] s_upperBody = Skeleton.Mask(Bone.Spine, Bone.LeftHand);
    private static readonly float[] s_torso = Skeleton.Mask(Bone.Spine, Bone.Head, 0.6f);
    private static readonly ConcurrentDictionary<WeaponClass, AnimatorController> s_controllers = [];

    public static AnimatorController Of(WeaponClass weapon) => s_controllers.GetOrAdd(weapon, Create);

    /// <summary>Rounds of the pedals in a second.</summary>
    public static float BikePace(IAnimationValues values) => 1.4f * values.GetFloat("MoveSpeed");

    private static AnimatorController Create(WeaponClass weapon)
    {
        Hold hold = Hold.Of(weapon);
        bool melee = weapon == WeaponClass.Melee;
        return new AnimatorController
        {
            Rig = Skeleton.Rig,
            Parameters =
            [
                .. Floats("speedX", "speedY", "turning", "aimDirection", "aimDownAmount", "coverDirection", "rangedVariation", "meleeVariation", "MoveSpeed"),
                new("leftHandIKStrength", Start: melee ? 0 : 1),
                .. Of(AnimatorParameterKind.Bool, "melee", "raiseWeapon", "struggle", "inCover", "duck", "retreating", "stunned", "intro", "attackCrawling",
                    "menu", "loadout", "photobooth", "map", "tolvarsBike", "upgrade", "Combat101"),
                .. Of(AnimatorParameterKind.Trigger, "attack", "damage", "aoe", "stun", "loseStruggle", "endEscape", "insertA", "insertB"),
                new("photoboothIndex", AnimatorParameterKind.Integer),
            ],
            Layers =
            [
                new AnimatorLayer("Base", BaseStates(hold))
                {
                    FromAny =
                    [
                        new("Escape", "loseStruggle") { Seconds = 0.2f },
                        new("Stunned", "stun") { Seconds = 0.08f },
                    ],
                },
                new AnimatorLayer("Weapon", WeaponStates(hold, melee)) { Mask = s_upperBody },
                new AnimatorLayer("Reaction",
                    new AnimatorState("None") { Transitions = [new("Flinch", "damage") { Seconds = 0.05f }] },
                    new AnimatorState("Flinch", new Clip("Flinch", 0.45f, HeroClips.Flinch)) { Transitions = [new("None") { ExitTime = 0.5f, Seconds = 0.2f }] }) { Mask = s_torso },
            ],
        };
    }

    private static AnimatorState[] BaseStates(Hold hold) =>
    [
        new("Idle", new Clip("Idle", 4.2f, (pose, time, values) => HeroClips.Stand(new Stance(pose), hold, time), loops: true))
        {
            Transitions =
            [
                // Posed figures are shown in the frame in which they are made.
                new("Map", "map") { Seconds = 0 }, new("Photobooth", "photobooth") { Seconds = 0 }, new("Loadout", "loadout") { Seconds = 0 }, new("Menu", "menu") { Seconds = 0 },
                new("Struggle", "struggle"),
                new("Duck", "duck") { Seconds = 0.2f },
                new("Intro", "intro") { Seconds = 0.3f },
                new("Move", Above("speedY", 0.06f)), new("Move", Below("speedY", -0.06f)), new("Move", Above("speedX", 0.06f)), new("Move", Below("speedX", -0.06f)),
                new("Move", Above("turning", 0.3f)), new("Move", Below("turning", -0.3f)),
            ],
        },
        new("Move", new Clip("Move", 1, (pose, time, values) => HeroClips.Walk(new Stance(pose), hold, Gait.From(values), time), loops: true) { Pace = Gait.Pace })
        {
            Transitions =
            [
                new("Struggle", "struggle"),
                new("Dodgeroll", "duck", Above("speedX", 0.35f)) { Seconds = 0.1f },
                new("Dodgeroll", "duck", Below("speedX", -0.35f)) { Seconds = 0.1f },
                new("Duck", "duck") { Seconds = 0.2f },
                new("Idle", Above("speedY", -0.05f), Below("speedY", 0.05f), Above("speedX", -0.05f), Below("speedX", 0.05f), Above("turning", -0.25f), Below("turning", 0.25f)) { Seconds = 0.25f },
            ],
        },
        new("Duck", new Clip("Duck", 3.6f, (pose, time, values) => HeroClips.Crouch(new Stance(pose), hold, time, values), loops: true))
        {
            Transitions = [new("Struggle", "struggle"), new("Idle", new AnimatorCondition("duck", Comparison.IsOff)) { Seconds = 0.25f }],
        },
        new("Dodgeroll", new Clip("Dodgeroll", 0.7f, (pose, time, values) => HeroClips.Dive(new Stance(pose), hold, time, MathF.Sign(values.GetFloat("speedX")))))
        {
            Transitions = [new("Duck") { ExitTime = 0.85f, Seconds = 0.12f }],
        },
        new("Intro", new Clip("Intro", 5, (pose, time, values) => HeroClips.Wait(new Stance(pose), hold, time), loops: true))
        {
            Transitions = [new("Struggle", "struggle"), new("Idle", new AnimatorCondition("intro", Comparison.IsOff)) { Seconds = 0.35f }],
        },
        new("Struggle", new Clip("Struggle", 0.9f, (pose, time, values) => HeroClips.Wrestle(new Stance(pose), time), loops: true))
        {
            Transitions = [new("Idle", new AnimatorCondition("struggle", Comparison.IsOff)) { Seconds = 0.25f }],
        },
        new("Stunned", new Clip("Stunned", 1.8f, (pose, time, values) => HeroClips.Reel(new Stance(pose), hold, time), loops: true))
        {
            Transitions = [new("Idle", new AnimatorCondition("stunned", Comparison.IsOff)) { Seconds = 0.3f, ExitTime = 0.2f }],
        },
        new("Escape", new Clip("Escape", 0.62f, (pose, time, values) => HeroClips.Flee(new Stance(pose), time), loops: true))
        {
            Transitions = [new("Idle", "endEscape") { Seconds = 0.3f }],
        },
        new("Map", new Clip("Map", 1, (pose, time, values) => Walking.OnMap(new Stance(pose), time, values), loops: true) { Pace = Walking.MapPace })
        {
            Transitions = [new("Idle", new AnimatorCondition("map", Comparison.IsOff)), new("Bike", "tolvarsBike")],
        },
        new("Bike", new Clip("Bike", 1, (pose, time, values) => HeroClips.Ride(new Stance(pose), time), loops: true) { Pace = BikePace })
        {
            Transitions = [new("Map", new AnimatorCondition("tolvarsBike", Comparison.IsOff))],
        },
        new("Menu", new Clip("Menu", 4.6f, (pose, time, values) => HeroClips.Stand(new Stance(pose), hold, time), loops: true))
        {
            Transitions = [new("Idle", new AnimatorCondition("menu", Comparison.IsOff)), new("InsertA", "insertA") { Seconds = 0.3f }, new("InsertB", "insertB") { Seconds = 0.3f }],
        },
        new("Loadout", new Clip("Loadout", 4.6f, (pose, time, values) => HeroClips.Stand(new Stance(pose), hold, time), loops: true))
        {
            Transitions = [new("Idle", new AnimatorCondition("loadout", Comparison.IsOff)), new("InsertA", "insertA") { Seconds = 0.3f }, new("InsertB", "insertB") { Seconds = 0.3f }],
        },
        new("InsertA", new Clip("InsertA", 2.6f, (pose, time, values) => HeroClips.LookAround(new Stance(pose), hold, time))) { Transitions = [new("Loadout", "loadout") { ExitTime = 0.88f, Seconds = 0.3f }, new("Menu") { ExitTime = 0.88f, Seconds = 0.3f }] },
        new("InsertB", new Clip("InsertB", 2.2f, (pose, time, values) => HeroClips.CheckWeapon(new Stance(pose), hold, time))) { Transitions = [new("Loadout", "loadout") { ExitTime = 0.88f, Seconds = 0.3f }, new("Menu") { ExitTime = 0.88f, Seconds = 0.3f }] },
        new("Photobooth", new Clip("Photobooth", 4, (pose, time, values) => HeroClips.Photo(new Stance(pose), hold, time, values.GetInteger("photoboothIndex")), loops: true))
        {
            Transitions = [new("Idle", new AnimatorCondition("photobooth", Comparison.IsOff))],
        },
    ];

    private static AnimatorState[] WeaponStates(Hold hold, bool melee) =>
    [
        new("Lowered") { Transitions = [new("CoverAim", "raiseWeapon", "inCover") { Seconds = 0.25f }, new("WeaponRaised", "raiseWeapon") { Seconds = 0.25f }] },
        new("WeaponRaised", new Clip("WeaponRaised", 3.1f, (pose, time, values) => HeroClips.Aim(new Stance(pose), hold, time, values), loops: true))
        {
            Transitions =
            [
                new("Sweep", "aoe") { Seconds = 0.08f },
                new("Attack", "attack") { Seconds = 0.04f },
                new("Lowered", new AnimatorCondition("raiseWeapon", Comparison.IsOff)) { Seconds = 0.3f },
            ],
        },
        new("CoverAim", new Clip("CoverAim", 3.1f, (pose, time, values) => HeroClips.Aim(new Stance(pose), hold, time, values), loops: true))
        {
            Transitions = [new("Attack", "attack") { Seconds = 0.04f }, new("Lowered", new AnimatorCondition("raiseWeapon", Comparison.IsOff)) { Seconds = 0.3f }, new("WeaponRaised", new AnimatorCondition("inCover", Comparison.IsOff))],
        },
        new("Attack", melee
            ? new Clip("Strike", 0.75f, (pose, time, values) => HeroClips.Strike(new Stance(pose), hold, time, values))
            {
                Events = [new(0.1f, "OnChangeMeleeDirection", "Left"), new(0.42f, "AttackConnect")],
            }
            : new Clip("Shoot", 0.4f, (pose, time, values) => HeroClips.Shoot(new Stance(pose), hold, time, values)) { Events = [new(0.02f, "AttackConnect")] })
        {
            Transitions = [new("CoverAim", "inCover") { ExitTime = 0.8f, Seconds = 0.1f }, new("WeaponRaised") { ExitTime = 0.8f, Seconds = 0.1f }],
        },
        new("Sweep", new Clip("Sweep", 1, (pose, time, values) => HeroClips.Sweep(new Stance(pose), hold, time)) { Events = [new(0.4f, "OnAOEAttackConnect"), new(0.41f, "OnAOEAttackEffects")] })
        {
            Transitions = [new("WeaponRaised") { ExitTime = 0.85f, Seconds = 0.15f }],
        },
    ];

    private static AnimatorCondition Above(string name, float value) => new(name, Comparison.Above, value);
    private static AnimatorCondition Below(string name, float value) => new(name, Comparison.Below, value);
    private static IEnumerable<AnimatorParameter> Floats(params string[] names) => Of(AnimatorParameterKind.Float, names);
    private static IEnumerable<AnimatorParameter> Of(AnimatorParameterKind kind, params string[] names) => names.Select(name => new AnimatorParameter(name, kind));
}
