using System.Numerics;
using Ashmere.Model.Content;
using Korvane.Engine;

namespace Ashmere.Content.Figures.Motion;

/// <summary>How the living move: in fights, in menus and on the map. One controller for each class of weapon.</summary>
public static class HeroMotion
{
    /// <summary>Metres a second at which the value "MoveSpeed" reaches 1 on the map.</summary>
    private const float MapSpeed = 3.2f;

    private static readonly float[] s_upperBody = Skeleton.Mask(Bone.Spine, Bone.LeftHand);
    private static readonly float[] s_torso = Skeleton.Mask(Bone.Spine, Bone.Head, 0.6f);
    private static readonly Dictionary<WeaponClass, AnimatorController> s_controllers = [];

    public static AnimatorController Of(WeaponClass weapon)
    {
        if (!s_controllers.TryGetValue(weapon, out AnimatorController? controller))
            s_controllers.Add(weapon, controller = Create(weapon));
        return controller;
    }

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
                    new AnimatorState("Flinch", new Clip("Flinch", 0.45f, Flinch)) { Transitions = [new("None") { ExitTime = 0.5f, Seconds = 0.2f }] }) { Mask = s_torso },
            ],
        };
    }

    private static AnimatorState[] BaseStates(Hold hold) =>
    [
        new("Idle", new Clip("Idle", 4.2f, (pose, time, values) => Stand(new Stance(pose), hold, time), loops: true))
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
        new("Move", new Clip("Move", 1, (pose, time, values) => Walk(new Stance(pose), hold, Gait.From(values), time), loops: true) { Pace = Gait.Pace })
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
        new("Duck", new Clip("Duck", 3.6f, (pose, time, values) => Crouch(new Stance(pose), hold, time, values), loops: true))
        {
            Transitions = [new("Struggle", "struggle"), new("Idle", new AnimatorCondition("duck", Comparison.IsOff)) { Seconds = 0.25f }],
        },
        new("Dodgeroll", new Clip("Dodgeroll", 0.7f, (pose, time, values) => Roll(new Stance(pose), hold, time, MathF.Sign(values.GetFloat("speedX")))))
        {
            Transitions = [new("Duck") { ExitTime = 0.85f, Seconds = 0.12f }],
        },
        new("Intro", new Clip("Intro", 5, (pose, time, values) => Wait(new Stance(pose), hold, time), loops: true))
        {
            Transitions = [new("Struggle", "struggle"), new("Idle", new AnimatorCondition("intro", Comparison.IsOff)) { Seconds = 0.35f }],
        },
        new("Struggle", new Clip("Struggle", 0.9f, (pose, time, values) => Wrestle(new Stance(pose), time), loops: true))
        {
            Transitions = [new("Idle", new AnimatorCondition("struggle", Comparison.IsOff)) { Seconds = 0.25f }],
        },
        new("Stunned", new Clip("Stunned", 1.8f, (pose, time, values) => Reel(new Stance(pose), hold, time), loops: true))
        {
            Transitions = [new("Idle", new AnimatorCondition("stunned", Comparison.IsOff)) { Seconds = 0.3f, ExitTime = 0.2f }],
        },
        new("Escape", new Clip("Escape", 0.62f, (pose, time, values) => Flee(new Stance(pose), time), loops: true))
        {
            Transitions = [new("Idle", "endEscape") { Seconds = 0.3f }],
        },
        new("Map", new Clip("Map", 1, (pose, time, values) => Travel(new Stance(pose), time, values), loops: true)
        {
            Pace = static values => values.GetBool("tolvarsBike")
                ? 1.4f * values.GetFloat("MoveSpeed")
                : MathF.Max(values.GetFloat("MoveSpeed") * MapSpeed / Gait.Stride(values.GetFloat("MoveSpeed") * MapSpeed), 0.22f),
        }) { Transitions = [new("Idle", new AnimatorCondition("map", Comparison.IsOff))] },
        new("Menu", new Clip("Menu", 4.6f, (pose, time, values) => Stand(new Stance(pose), hold, time), loops: true))
        {
            Transitions = [new("Idle", new AnimatorCondition("menu", Comparison.IsOff)), new("InsertA", "insertA") { Seconds = 0.3f }, new("InsertB", "insertB") { Seconds = 0.3f }],
        },
        new("Loadout", new Clip("Loadout", 4.6f, (pose, time, values) => Stand(new Stance(pose), hold, time), loops: true))
        {
            Transitions = [new("Idle", new AnimatorCondition("loadout", Comparison.IsOff)), new("InsertA", "insertA") { Seconds = 0.3f }, new("InsertB", "insertB") { Seconds = 0.3f }],
        },
        new("InsertA", new Clip("InsertA", 2.6f, (pose, time, values) => LookAround(new Stance(pose), hold, time))) { Transitions = [new("Loadout", "loadout") { ExitTime = 0.88f, Seconds = 0.3f }, new("Menu") { ExitTime = 0.88f, Seconds = 0.3f }] },
        new("InsertB", new Clip("InsertB", 2.2f, (pose, time, values) => CheckWeapon(new Stance(pose), hold, time))) { Transitions = [new("Loadout", "loadout") { ExitTime = 0.88f, Seconds = 0.3f }, new("Menu") { ExitTime = 0.88f, Seconds = 0.3f }] },
        new("Photobooth", new Clip("Photobooth", 4, (pose, time, values) => Photo(new Stance(pose), hold, time, values.GetInteger("photoboothIndex")), loops: true))
        {
            Transitions = [new("Idle", new AnimatorCondition("photobooth", Comparison.IsOff))],
        },
    ];

    private static AnimatorState[] WeaponStates(Hold hold, bool melee) =>
    [
        new("Lowered") { Transitions = [new("CoverAim", "raiseWeapon", "inCover") { Seconds = 0.25f }, new("WeaponRaised", "raiseWeapon") { Seconds = 0.25f }] },
        new("WeaponRaised", new Clip("WeaponRaised", 3.1f, (pose, time, values) => Aim(new Stance(pose), hold, time, values), loops: true))
        {
            Transitions =
            [
                new("Sweep", "aoe") { Seconds = 0.08f },
                new("Attack", "attack") { Seconds = 0.04f },
                new("Lowered", new AnimatorCondition("raiseWeapon", Comparison.IsOff)) { Seconds = 0.3f },
            ],
        },
        new("CoverAim", new Clip("CoverAim", 3.1f, (pose, time, values) => Aim(new Stance(pose), hold, time, values), loops: true))
        {
            Transitions = [new("Attack", "attack") { Seconds = 0.04f }, new("Lowered", new AnimatorCondition("raiseWeapon", Comparison.IsOff)) { Seconds = 0.3f }, new("WeaponRaised", new AnimatorCondition("inCover", Comparison.IsOff))],
        },
        new("Attack", melee
            ? new Clip("Strike", 0.75f, (pose, time, values) => Strike(new Stance(pose), hold, time, values))
            {
                Events = [new(0.1f, "OnChangeMeleeDirection", "Left"), new(0.42f, "AttackConnect")],
            }
            : new Clip("Shoot", 0.4f, (pose, time, values) => Shoot(new Stance(pose), hold, time, values)) { Events = [new(0.02f, "AttackConnect")] })
        {
            Transitions = [new("CoverAim", "inCover") { ExitTime = 0.8f, Seconds = 0.1f }, new("WeaponRaised") { ExitTime = 0.8f, Seconds = 0.1f }],
        },
        new("Sweep", new Clip("Sweep", 1, (pose, time, values) => Sweep(new Stance(pose), hold, time)) { Events = [new(0.4f, "OnAOEAttackConnect"), new(0.41f, "OnAOEAttackEffects")] })
        {
            Transitions = [new("WeaponRaised") { ExitTime = 0.85f, Seconds = 0.15f }],
        },
    ];

    private static void Stand(Stance body, Hold hold, float time)
    {
        float breath = Wave(time), sway = Wave(time * 0.5f + 0.1f);
        body.Hips(new(0.012f * sway, -0.012f + 0.003f * breath, 0), yaw: 4);
        body.Turn(Bone.Spine, 1.5f * breath, -2);
        body.Turn(Bone.Chest, -2 - 1.5f * breath, 2, 0.6f * sway);
        body.Turn(Bone.Head, 1 + breath, -4 + 5 * sway);
        body.Foot(0, new(0.03f, 0, -0.06f), yaw: 16);
        body.Foot(3, new(-0.02f, 0, 0.07f), yaw: -9);
        hold.Place(body, 0);
    }

    private static void Walk(Stance body, Hold hold, Gait gait, float time)
    {
        Stride(body, gait, time, 1);
        hold.Place(body, 0);
    }

    /// <summary>Hips, back and feet of a healthy step.</summary>
    private static void Stride(Stance body, Gait gait, float time, float swing)
    {
        float run = Gait.Run(gait.Speed), pace = MathF.Min(gait.Speed, 1);
        // Walkers are highest above the standing foot, runners between two steps.
        float bob = Wave(time * 2 - 0.35f) * (0.016f + 0.02f * run) * (run > 0.5f ? -1 : 1) * pace;
        float step = Wave(time + 0.02f);
        body.Hips(new(0.014f * Wave(time - 0.2f) * pace, -0.03f * pace - 0.03f * run + bob, 0), (3 + 6 * run) * gait.Heading.Y * pace, 6 * step * swing * pace, 2.5f * Wave(time - 0.25f) * pace);
        body.Turn(Bone.Spine, 2 * run, -4 * step * pace);
        body.Turn(Bone.Chest, 3 * run, -7 * step * pace, -2 * Wave(time - 0.25f) * pace);
        body.Turn(Bone.Head, -3 - 8 * run, 5 * step * pace);
        gait.PlaceFeet(body, time);
    }

    private static void Crouch(Stance body, Hold hold, float time, IAnimationValues values)
    {
        float breath = Wave(time);
        body.Hips(new(0, -0.42f + 0.006f * breath, -0.06f), 14, values.GetFloat("coverDirection") * 0.2f);
        body.Turn(Bone.Spine, 12);
        body.Turn(Bone.Chest, 8 - breath);
        body.Turn(Bone.Head, -28 + breath * 2);
        body.Foot(0, new(0.05f, 0.06f, -0.28f), 40, 8);
        body.Foot(3, new(-0.05f, 0, 0.2f), yaw: -6);
        hold.Place(body, 0);
    }

    private static void Roll(Stance body, Hold hold, float time, int side)
    {
        float low = MathF.Sin(time * MathF.PI);
        body.Hips(new(0, -0.42f - 0.2f * low, 0), 20 + 40 * low, 0, -side * 360 * Ease(time));
        body.Turn(Bone.Spine, 35 * low);
        body.Turn(Bone.Chest, 25 * low);
        body.Turn(Bone.Head, 25 * low - 20);
        body.Turn(Bone.RightThigh, -95);
        body.Turn(Bone.LeftThigh, -85);
        body.Turn(Bone.RightShin, 120);
        body.Turn(Bone.LeftShin, 110);
        hold.Place(body, 0);
    }

    private static void Wait(Stance body, Hold hold, float time)
    {
        Stand(body, hold, time);
        body.Turn(Bone.Head, 2, 26 * MathF.Sin(time * MathF.Tau) * MathF.Abs(MathF.Sin(time * MathF.Tau)));
    }

    private static void Wrestle(Stance body, float time)
    {
        float push = Wave(time), shake = Wave(time * 3);
        body.Hips(new(0.02f * shake, -0.1f, -0.08f + 0.05f * push), -8 + 5 * push, 5 * shake);
        body.Turn(Bone.Spine, -6);
        body.Turn(Bone.Chest, -6 + 6 * push, 6 * shake);
        body.Turn(Bone.Head, -14, 10 * shake);
        body.Foot(0, new(0.04f, 0, -0.3f), 18, 16);
        body.Foot(3, new(-0.04f, 0, 0.14f));
        body.Hand(0, new(0.16f, 1.34f, 0.42f + 0.07f * push), Angles.ToRotation(-50, -20));
        body.Hand(3, new(-0.16f, 1.3f, 0.42f + 0.07f * push), Angles.ToRotation(-50, 20));
    }

    private static void Reel(Stance body, Hold hold, float time)
    {
        float sway = Wave(time), nod = Wave(time * 2);
        body.Hips(new(0.05f * sway, -0.07f, 0), 4, 4 * sway, -5 * sway);
        body.Turn(Bone.Spine, 8, 0, 6 * sway);
        body.Turn(Bone.Chest, 10, 0, 5 * sway);
        body.Turn(Bone.Head, 16 + 5 * nod, 12 * sway, 8 * sway);
        body.Foot(0, new(0.06f, 0, -0.05f), yaw: 14);
        body.Foot(3, new(-0.06f, 0, 0.05f), yaw: -14);
        hold.Place(body, 0);
    }

    private static void Flee(Stance body, float time)
    {
        // The game moves an escaping hero by one metre a second, away from what it looks at.
        Stride(body, new Gait(1, -Vector2.UnitY) { Lift = 0.16f, Standing = 0.5f }, time, 1);
        Swing(body, time, 1, 0.7f);
    }

    private static void Travel(Stance body, float time, IAnimationValues values)
    {
        if (values.GetBool("tolvarsBike"))
        {
            Ride(body, time);
            return;
        }

        float speed = values.GetFloat("MoveSpeed") * MapSpeed, moving = MathF.Min(speed * 2, 1), run = Gait.Run(speed);
        float breath = Wave(time);
        if (speed > 0.02f)
        {
            Stride(body, new Gait(speed, Vector2.UnitY) { Lift = 0.09f + 0.12f * run, Standing = 0.6f - 0.22f * run }, time, 1);
        }
        else
        {
            body.Hips(new(0, -0.008f + 0.004f * breath, 0));
            body.Turn(Bone.Chest, -1.5f * breath);
            body.Turn(Bone.Head, 1.5f * breath, 9 * Wave(time * 0.5f));
            body.Foot(0, new(0.02f, 0, 0), yaw: 12);
            body.Foot(3, new(-0.02f, 0, 0.02f), yaw: -10);
        }

        Swing(body, time, moving, run);
    }

    /// <summary>Free arms that swing against the legs.</summary>
    private static void Swing(Stance body, float time, float moving, float run)
    {
        foreach (byte side in Skeleton.Sides)
        {
            float swing = -Wave(time + (side == 0 ? 0.27f : 0.77f)) * moving, outwards = side == 0 ? 1 : -1;
            Vector3 hand = new(outwards * (0.31f - 0.07f * run), 0.87f + 0.25f * run + 0.05f * MathF.Abs(swing), 0.04f + (0.2f + 0.1f * run) * swing + 0.1f * run);
            (Vector3 place, Quaternion turn) = body.OnChest(hand, Angles.ToRotation(-20 * swing - 60 * run, 0));
            body.Hand(side, place, turn);
        }
    }

    private static void Ride(Stance body, float time)
    {
        body.Hips(new(0, 0.02f, -0.12f), 14);
        body.Turn(Bone.Spine, 12);
        body.Turn(Bone.Chest, 8);
        body.Turn(Bone.Head, -26);
        (float sin, float cos) = MathF.SinCos(time * MathF.Tau);
        body.Foot(0, new(-0.02f, 0.3f + 0.17f * cos, 0.12f + 0.17f * sin));
        body.Foot(3, new(0.02f, 0.3f - 0.17f * cos, 0.12f - 0.17f * sin));
        body.Hand(0, new(0.26f, 1.08f, 0.46f), Angles.ToRotation(10, 0));
        body.Hand(3, new(-0.26f, 1.08f, 0.46f), Angles.ToRotation(10, 0));
    }

    private static void Aim(Stance body, Hold hold, float time, IAnimationValues values, Vector3 kick = default, float rise = 0)
    {
        float breath = Wave(time), yaw = values.GetFloat("aimDirection") * 90, pitch = values.GetFloat("aimDownAmount") * 45 - rise;
        body.Turn(Bone.Spine, 2 + pitch * 0.15f, yaw * 0.3f + hold.Sideways * 0.4f);
        body.Turn(Bone.Chest, 1 + pitch * 0.25f + 0.6f * breath, yaw * 0.5f + hold.Sideways * 0.6f);
        body.Turn(Bone.Head, 3 + pitch * 0.5f, yaw * 0.2f - hold.Sideways, hold.BothHands ? -5 : 0);
        hold.Place(body, 1, pitch + 0.5f * breath, yaw, kick);
    }

    private static void Shoot(Stance body, Hold hold, float time, IAnimationValues values)
    {
        float kick = MathF.Exp(-time * 7) * MathF.Min(time * 20, 1), variation = 0.7f + 0.6f * values.GetFloat("rangedVariation");
        Aim(body, hold, 0, values, new(0, 0.01f * kick, -0.07f * kick * variation), 7 * kick * variation);
    }

    /// <summary>Back over one shoulder, then across; the next blow comes from the other side.</summary>
    private static void Strike(Stance body, Hold hold, float time, IAnimationValues values)
    {
        float side = values.GetFloat("meleeVariation") > 0.5f ? -1 : 1, low = values.GetBool("attackCrawling") ? 1 : 0;
        float back = Ease(Math.Clamp(time / 0.3f, 0, 1)), through = Ease(Math.Clamp((time - 0.3f) / 0.22f, 0, 1)), home = Ease(Math.Clamp((time - 0.62f) / 0.38f, 0, 1));
        float swing = (back - 2 * through + home) * side;
        body.Turn(Bone.Spine, 4 + (10 + 22 * low) * through * (1 - home), 16 * swing);
        body.Turn(Bone.Chest, (14 + 20 * low) * through * (1 - home), 26 * swing);
        body.Turn(Bone.Head, -6 * through, -34 * swing);
        Vector3 place = new Vector3(0.1f + 0.16f * swing, 1.24f + 0.26f * back * (1 - through) - (0.2f + 0.4f * low) * through * (1 - home), 0.3f + 0.18f * through * (1 - home));
        Quaternion turn = Angles.ToRotation(-75 + 95 * through * (1 - home), 20 * swing, 30 * swing);
        body.Hand(0, place, turn);
        body.Hand(3, place + Vector3.Transform(hold.Support, turn), turn);
    }

    private static void Sweep(Stance body, Hold hold, float time)
    {
        float angle = 150 * Ease(Math.Clamp(time / 0.25f, 0, 1)) * 0.5f - 190 * Ease(Math.Clamp((time - 0.25f) / 0.3f, 0, 1)) + 115 * Ease(Math.Clamp((time - 0.65f) / 0.35f, 0, 1));
        body.Turn(Bone.Spine, 8, angle * 0.25f);
        body.Turn(Bone.Chest, 6, angle * 0.35f);
        body.Turn(Bone.Head, 0, angle * -0.3f);
        Quaternion turn = Angles.ToRotation(0, angle);
        Vector3 place = new Vector3(0, 1.2f, 0) + Vector3.Transform(new(0.04f, 0, 0.42f), Angles.ToRotation(0, angle * 0.7f));
        body.Hand(0, place, turn);
        body.Hand(3, place + Vector3.Transform(hold.Support, turn), turn);
    }

    private static void Flinch(Pose pose, float time, IAnimationValues values)
    {
        var body = new Stance(pose);
        float hit = MathF.Exp(-time * 4);
        body.Turn(Bone.Spine, -10 * hit, 6 * hit);
        body.Turn(Bone.Chest, -16 * hit, 10 * hit);
        body.Turn(Bone.Head, 18 * hit, -12 * hit);
    }

    private static void LookAround(Stance body, Hold hold, float time)
    {
        Stand(body, hold, 0);
        float look = MathF.Sin(time * MathF.PI) * MathF.Sin(time * MathF.PI * 3);
        body.Turn(Bone.Chest, -2, 12 * look);
        body.Turn(Bone.Head, -3, 34 * look);
        hold.Place(body, 0);
    }

    private static void CheckWeapon(Stance body, Hold hold, float time)
    {
        float raised = Ease(Math.Clamp(MathF.Sin(time * MathF.PI) * 1.6f, 0, 1));
        Stand(body, hold, 0);
        body.Turn(Bone.Head, 14 * raised, -12 * raised);
        hold.Place(body, 0.35f * raised);
    }

    /// <summary>Seven ways to stand for a picture.</summary>
    private static void Photo(Stance body, Hold hold, float time, int pose)
    {
        Stand(body, hold, time);
        switch (pose)
        {
            case 1:
                body.Turn(Bone.Chest, -4, hold.Sideways);
                body.Turn(Bone.Head, 0, -hold.Sideways);
                hold.Place(body, 1);
                break;
            case 2:
                Crouch(body, hold, time, Nothing.Instance);
                break;
            case 3:
                body.Hand(3, new(-0.2f, 1.72f, 0.24f), Angles.ToRotation(-80, 0));
                break;
            case 4:
                body.Turn(Bone.Head, -12, 14, 6);
                body.Hand(3, new(-0.24f, 1.0f, 0.02f), Angles.ToRotation(0, 90));
                break;
            case 5:
                body.Hand(3, new(-0.3f, 1.95f, 0.14f), Angles.ToRotation(-90, 0));
                body.Turn(Bone.Head, -10, -8);
                break;
            case 6:
                body.Hips(new(0, -0.06f, 0), yaw: 50);
                body.Turn(Bone.Head, 0, -48);
                body.Foot(0, new(0.06f, 0, -0.12f), yaw: 62);
                body.Foot(3, new(-0.02f, 0, 0.14f), yaw: 40);
                hold.Place(body, 0);
                break;
        }
    }

    private static float Wave(float rounds) => MathF.Sin(rounds * MathF.Tau);
    private static float Ease(float t) => t * t * (3 - 2 * t);

    private static AnimatorCondition Above(string name, float value) => new(name, Comparison.Above, value);
    private static AnimatorCondition Below(string name, float value) => new(name, Comparison.Below, value);
    private static IEnumerable<AnimatorParameter> Floats(params string[] names) => Of(AnimatorParameterKind.Float, names);
    private static IEnumerable<AnimatorParameter> Of(AnimatorParameterKind kind, params string[] names) => names.Select(name => new AnimatorParameter(name, kind));

    private sealed class Nothing : IAnimationValues
    {
        public static readonly Nothing Instance = new();
        public float GetFloat(string name) => 0;
        public bool GetBool(string name) => false;
        public int GetInteger(string name) => 0;
    }
}
