namespace Ashmere.Content.Figures.Motion;

using static Ashmere.Content.Figures.Motion.Words;
using static Korvane.Engine.Smooth;

/// <summary>How the dead move: one foot drags, the hips sway, the head lags behind, and the arms want what they see.</summary>
public static class RotlingMotion
{
    /// <summary>How far one round of pulling with both arms leads, in metres.</summary>
    private const float CrawlStride = 0.7f;

    /// <summary>How far the back bends up while it crawls, in degrees: whoever lies flat looks dead.</summary>
    private const float SpineRise = 18, ChestRise = 20, HeadRise = 28;

    private static readonly AnimatorTransition[] s_interrupts =
    [
        To("StruggleCritical", 0.12f, "struggleCritical"), To("StruggleLoop", 0.2f, "struggle"), To("FallOver", 0.12f, "fall", Off("tooClose")),
        To("Dodge", 0.08f, "dodge"), To("Stumble", 0.12f, "stumble"),
    ];

    /// <summary>The heavy ones are heard with each step, and a hushling never.</summary>
    public static AnimatorController Of(RotlingType type) => type switch
    {
        RotlingType.Tank or RotlingType.Armored => Create([], step: $"Combat/Rotling{type}Step"),
        RotlingType.Hushling => Create([], blow: ""),
        _ => Create([]),
    };

    /// <param name="scene">How it takes part in the opening scene.</param>
    /// <param name="step">What each of its steps sounds like, and each of its blows.</param>
    internal static AnimatorController Create(AnimatorState[] scene, string step = "", string blow = "Combat/RotlingAttack") => new()
    {
        Rig = Skeleton.Rig,
        Parameters =
        [
            .. Floats("speedX", "speedY", "swayOffset", "idleOffset", "variation", "turning", "reach", "damageDirection", "lean"),
            .. Bools("melee", "tooClose", "struggle", "crawling", "rear", "Combat101"),
            .. Triggers("attack", "damage", "stumble", "fall", "dodge", "struggleCritical"),
            new("dodgeVariation", AnimatorParameterKind.Integer), .. OpeningScene.Parameters,
        ],
        Layers =
        [
            new AnimatorLayer("Base",
            [
                Loop("Idle", 3.4f, Stand, [.. scene.Length > 0 ? (AnimatorTransition[])[OpeningScene.Begins] : [], .. s_interrupts, .. WhenMoving("Walk")]),
                Loop("Walk", Gait.Pace, Shamble, Heard(step, 0, 0.5f), [.. s_interrupts, WhenStanding("Idle")]),
                Once("Stumble", 1.1f, Trip, To("FallOver", 0.15f, "fall", Off("tooClose")), After(0.75f, "Walk", 0.3f)),
                Once("Dodge", 0.7f, Duck, [], [After(0.75f, "Walk", 0.18f)], tag: "Dodge"),
                Once("FallOver", 0.95f, Topple, After(0.9f, "Fallen", 0.1f)),
                Once("Fallen", 0.8f, (body, time, _) => Drag(body, 0, Ease(time / 0.7f)), After(0.7f, "Crawl", 0.3f)),
                Loop("Crawl", values => MathF.Max(Gait.From(values).Speed / CrawlStride, 0.45f), (body, time, _) => Drag(body, time, 1), To("Rear", 0.6f, "rear")),
                Loop("Rear", 2.2f, Totter, To("Crawl", 0.5f, Off("rear"))),
                Loop(
                    "StruggleLoop", 0.8f, (body, time, _) => Grapple(body, time, 0), Heard(blow, 0.1f),
                    [To("StruggleCritical", 0.1f, "struggleCritical"), To("Idle", 0.3f, Off("struggle"))]),
                .. scene,
                Once("StruggleCritical", 0.9f, (body, time, _) => Grapple(body, time, 1), After(0.8f, "StruggleLoop", 0.15f, "struggle"), After(0.8f, "Idle", 0.25f)),
            ]),
            new AnimatorLayer("Attack",
                Nothing("None", To("Attack", 0.12f, "attack"), To("Gnaw", 0.2f, "struggle", "crawling")),
                Loop("Gnaw", 0.8f, Gnaw, Heard(blow, 0.1f), [To("None", 0.3f, Off("struggle"))]),
                Once("Attack", 1, Claw, [.. Heard(blow, 0.08f), new(0.46f, "AttackConnect")], [After(0.78f, "None", 0.22f)])) { Mask = Skeleton.Mask(Bone.Spine, Bone.LeftHand) },
            new AnimatorLayer("Reaction",
                Nothing("None", To("Flinch", 0.04f, "damage")),
                Once("Flinch", 0.6f, Flinch, After(0.15f, "Flinch", 0.04f, "damage"), After(0.6f, "None", 0.22f))) { Mask = Skeleton.Mask(Bone.Spine, Bone.Head) },
            // Those who rot the most are bent for good; the game gives this layer its weight.
            new AnimatorLayer("Spine", Loop("Lean", 1, Stoop)) { Mask = Skeleton.Mask(Bone.Spine, Bone.Chest), Weight = 0 },
        ],
    };

    private static ClipEvent[] Heard(string sound, params float[] times) =>
        sound.Length == 0 ? [] : [.. times.Select(time => new ClipEvent(time, "PlaySoundEvent", sound))];

    /// <summary>As it walks to somebody whom it is about to reach.</summary>
    internal static void Approach(Stance body, float seconds, float speed, float reach, IAnimationValues values)
    {
        var gait = new Gait(speed, Vector2.UnitY) { Lift = 0.08f, Standing = 0.64f, Limp = 0.6f };
        float time = seconds * MathF.Max(speed / Gait.Stride(speed), 0.35f), sway = Wave(time - 0.16f), lag = Wave(time - 0.34f);
        body.Hips(new(0.04f * sway, -0.05f - 0.02f * Wave(time - 0.1f), 0), 2, 5 * Wave(time), 5 * sway);
        body.Turn(Bone.Spine, 3, -4 * Wave(time), -2 * sway);
        body.Turn(Bone.Chest, 4, -5 * Wave(time - 0.05f), -4 * lag);
        body.Turn(Bone.Head, -4 + 3 * lag, 6 * lag, 8 + 6 * lag);
        gait.PlaceFeet(body, time);
        for (var i = 0; i < 2; i++)
        {
            float outwards = i == 0 ? 1 : -1, swing = Wave(time + 0.5f * i);
            (var hand, var turn) = body.OnChest(
                new(outwards * (0.15f + 0.04f * swing), 1.02f + 0.3f * reach + 0.05f * Wave(time * 2 + 0.5f * i), 0.42f + 0.22f * reach),
                Angles.ToRotation(5 - 20 * reach + 6 * swing, -outwards * 8));
            body.Hand((byte)(i * 3), hand, turn);
        }
    }

    internal static void Stand(Stance body, float time, IAnimationValues values)
    {
        float own = time + values.GetFloat("idleOffset"), sway = Wave(own), breath = Wave(own * 2);
        body.Hips(new(0.02f * sway, -0.02f, 0), 0, 0, 2 * sway);
        body.Turn(Bone.Spine, 1 + breath, 0, 2 * sway);
        body.Turn(Bone.Chest, -breath, 4 * sway, 2 * sway);
        body.Turn(Bone.Head, 4 + 3 * breath, 8 * Wave(own - 0.2f), 9 * (values.GetFloat("variation") - 0.5f) * 2 + 4 * Wave(own - 0.15f));
        body.Foot(0, new(0, 0, -0.05f), yaw: 18);
        body.Foot(3, new(0, 0, 0.06f), yaw: -6);
        Arms(body, time, values, 0.5f);
    }

    private static void Shamble(Stance body, float time, IAnimationValues values)
    {
        float own = values.GetFloat("variation"), way = values.GetFloat("swayOffset");
        var gait = Gait.From(values) with { Lift = 0.05f + 0.05f * own, Standing = 0.64f, Limp = 0.35f + 0.65f * own };
        float drag = gait.Limp, pace = Math.Clamp(gait.Speed * 2, 0.25f, 1);
        // The healthy leg carries; over the dragged one the body sinks and tips.
        float sink = Wave(time - 0.1f), sway = Wave(time - 0.16f), lag = Wave(time - 0.34f);
        body.Hips(new(0.045f * sway * pace, -0.045f - 0.022f * sink * drag, 0), 1, 7 * Wave(time) * pace, (3 + 3 * drag) * sway * pace);
        body.Turn(Bone.Spine, 1 + 2 * sink, -4 * Wave(time), -2 * sway);
        body.Turn(Bone.Chest, -1 + 6 * way, -7 * Wave(time - 0.05f) * pace, -4 * lag * pace);
        body.Turn(Bone.Head, -4 * way + 4 * lag, 6 * lag, (own - 0.5f) * 22 + 8 * lag * pace);
        gait.PlaceFeet(body, time);
        Arms(body, time, values, pace);
    }

    /// <summary>One hand hangs, the other leads; near its prey both stretch out.</summary>
    private static void Arms(Stance body, float time, IAnimationValues values, float pace)
    {
        float reach = Math.Clamp(values.GetFloat("reach"), 0, 1), lead = values.GetFloat("variation");
        for (var i = 0; i < 2; i++)
        {
            float outwards = i == 0 ? 1 : -1, leads = i == 0 ? 1 - lead : lead, swing = Wave(time + 0.5f * i + 0.3f) * pace;
            Vector3 hanging = new(outwards * 0.25f, 0.97f, 0.4f + 0.06f * swing), leading = new(outwards * 0.2f, 1.2f + 0.02f * swing, 0.6f + 0.04f * swing);
            Vector3 grasping = new(outwards * (0.13f + 0.03f * swing), 1.36f + 0.05f * Wave(time * 2 + 0.5f * i), 0.68f);
            var place = Vector3.Lerp(Vector3.Lerp(hanging, leading, leads), grasping, reach);
            var droop = 18 - 10 * leads - 25 * reach + 6 * swing;
            (var hand, var turn) = body.OnChest(place, Angles.ToRotation(droop, -outwards * 8));
            body.Hand((byte)(i * 3), hand, turn);
        }
    }

    private static void Trip(Stance body, float time, IAnimationValues values)
    {
        Shamble(body, time * 1.2f, values);
        float fall = MathF.Sin(time * MathF.PI), side = values.GetInteger("dodgeVariation") - 1;
        body.Hips(new(0.08f * side * fall, -0.05f - 0.1f * fall, 0.06f * fall), 2 + 9 * fall, 0, -8 * side * fall);
        body.Turn(Bone.Spine, 1 + 10 * fall);
        body.Turn(Bone.Chest, 9 * fall, 12 * side * fall);
        body.Turn(Bone.Head, -22 * fall);
        body.Foot(0, new(0, 0.05f * fall, 0.3f * fall - 0.1f), 10 * fall, 12);
        body.Foot(3, new(0, 0, -0.22f * fall + 0.05f), 26 * fall);
        foreach (var hand in Skeleton.Sides)
        {
            float outwards = hand == 0 ? 1 : -1;
            (var place, var turn) = body.OnChest(new(outwards * (0.24f + 0.26f * fall), 1.1f + 0.16f * fall, 0.4f), Angles.ToRotation(10, 0));
            body.Hand(hand, place, turn);
        }
    }

    private static void Duck(Stance body, float time, IAnimationValues values)
    {
        float low = MathF.Sin(time * MathF.PI), side = values.GetInteger("dodgeVariation") switch { 0 => -1, 1 => 1, _ => 0 };
        body.Hips(new(0.16f * side * low, -0.16f * low - (side == 0 ? 0.2f * low : 0), 0), 12 * low, 10 * side * low, -12 * side * low);
        body.Turn(Bone.Spine, 10 * low, 0, -14 * side * low);
        body.Turn(Bone.Chest, 8 * low, 14 * side * low, -14 * side * low);
        body.Turn(Bone.Head, -20 * low, -14 * side * low, 18 * side * low);
        body.Foot(0, new(0.1f * low, 0, -0.06f), yaw: 14);
        body.Foot(3, new(-0.1f * low, 0, 0.08f), yaw: -10);
        Arms(body, time, values, 1);
    }

    private static void Topple(Stance body, float time, IAnimationValues values)
    {
        float kneel = Ease(time * 2), fall = Math.Clamp(time * 1.7f - 0.7f, 0, 1);
        fall *= fall;
        body.Hips(new(0, -0.42f * kneel - 0.34f * fall, 0.1f * fall), 16 * kneel + 66 * fall);
        body.Turn(Bone.Spine, 6 * kneel - 12 * fall);
        body.Turn(Bone.Chest, 10 * kneel - 24 * fall);
        body.Turn(Bone.Head, 10 * kneel - 62 * fall);
        foreach (var side in Skeleton.Sides)
        {
            float outwards = side == 0 ? 1 : -1;
            body.Foot(side, new(0.02f * outwards, 0.08f * kneel - 0.02f * fall, -0.34f * kneel - 0.46f * fall), 70 * kneel + 90 * fall);
            body.Hand(
                side, Vector3.Lerp(new(outwards * 0.3f, 1.05f - 0.2f * kneel, 0.55f), new(outwards * 0.26f, 0.05f, 1.12f), fall),
                Angles.ToRotation(30 * (1 - fall), 0));
        }
    }

    /// <summary>On the belly with the chest up and the eyes ahead, one arm after the other pulls.</summary>
    /// <param name="risen">From 0, flat as it fell, to 1.</param>
    private static void Drag(Stance body, float time, float risen)
    {
        var roll = Wave(time) * risen;
        Rise(body, risen, roll);
        body.Turn(Bone.Head, -52 + (52 - HeadRise) * risen + 6 * Wave(time * 2) * risen, 14 * roll, 10 * roll);
        for (var i = 0; i < 2; i++)
        {
            float outwards = i == 0 ? 1 : -1, phase = time + 0.5f * i;
            phase -= MathF.Floor(phase);
            // Half a round the hand holds the ground, the other half it reaches ahead.
            var pulls = phase < 0.5f;
            float t = pulls ? phase * 2 : phase * 2 - 1, way = pulls ? 0.5f - t : Ease(t) - 0.5f;
            var lift = pulls ? 0 : MathF.Sin(t * MathF.PI) * 0.5f;
            body.Hand((byte)(i * 3), new(outwards * 0.28f, 0.05f + lift * risen, 1.12f + (way * CrawlStride / 2 - 0.14f) * risen), Angles.ToRotation(4 - 30 * lift, 0));
        }
    }

    /// <summary>Both hands tear at the legs of whoever stands before it.</summary>
    private static void Gnaw(Stance body, float time, IAnimationValues values)
    {
        float pull = Wave(time), shake = Wave(time * 3);
        Rise(body, 1, 0.4f * pull);
        body.Turn(Bone.Head, -HeadRise + 14 * pull, 12 * shake, 8 * pull);
        foreach (var side in Skeleton.Sides)
        {
            float outwards = side == 0 ? 1 : -1;
            body.Hand(side, new(outwards * 0.16f, 0.62f + 0.06f * outwards * shake, 1.12f - 0.08f * pull), Angles.ToRotation(-20, -outwards * 14));
        }
    }

    /// <summary>Pulled up from the ground, on legs that hardly bear it.</summary>
    private static void Totter(Stance body, float time, IAnimationValues values)
    {
        float sway = Wave(time), shake = Wave(time * 3);
        body.Hips(new(0.05f * sway, -0.1f + 0.02f * Wave(time * 2), -0.06f), 2, 0, 6 * sway);
        body.Turn(Bone.Spine, 3, 0, -4 * sway);
        body.Turn(Bone.Chest, shake, 6 * sway, -4 * sway);
        body.Turn(Bone.Head, -8 + 3 * shake, 8 * Wave(time - 0.2f), 10 * Wave(time - 0.15f));
        body.Foot(0, new(0.1f, 0, 0.2f), yaw: 24);
        body.Foot(3, new(-0.06f, 0.05f, -0.28f), 40, -14);
        Arms(body, time * 2, values, 1);
    }

    private static void Rise(Stance body, float risen, float roll)
    {
        body.Hips(new(0.03f * roll, -0.76f + 0.08f * risen, 0.1f), 82 - 24 * risen, 0, 6 * roll);
        body.Turn(Bone.Spine, -6 - (SpineRise - 6) * risen, 0, 7 * roll);
        body.Turn(Bone.Chest, -14 - (ChestRise - 14) * risen, 0, 10 * roll);
        foreach (var side in Skeleton.Sides)
            body.Foot(side, new(side == 0 ? 0.04f : -0.04f, 0.06f, -0.8f), 160, (side == 0 ? 6 : -6) * roll);
    }

    private static void Grapple(Stance body, float time, float fury)
    {
        float push = Wave(time), shake = Wave(time * 3) * (0.5f + fury), bite = fury * MathF.Sin(Math.Clamp(time * 1.6f, 0, 1) * MathF.PI);
        body.Hips(new(0.02f * shake, -0.06f, 0.04f + 0.05f * push + 0.06f * bite), 3 + 3 * push + 3 * bite, 4 * shake);
        body.Turn(Bone.Spine, 2 + 3 * bite);
        body.Turn(Bone.Chest, 3 * push + 5 * bite, 5 * shake);
        body.Turn(Bone.Head, -6 + 22 * bite, 12 * shake, 10 * push);
        body.Foot(0, new(0, 0, -0.26f), 16, 12);
        body.Foot(3, new(0, 0, 0.16f));
        foreach (var side in Skeleton.Sides)
        {
            float outwards = side == 0 ? 1 : -1;
            (var hand, var turn) = body.OnChest(new(
                outwards * (0.17f - 0.05f * bite), 1.34f + 0.03f * shake, 0.64f - 0.05f * push - 0.12f * bite), Angles.ToRotation(-10, -outwards * 14));
            body.Hand(side, hand, turn);
        }
    }

    /// <summary>Up over the head, then both hands come down.</summary>
    private static void Claw(Stance body, float time, IAnimationValues values)
    {
        float back = Ease(time / 0.34f), strike = Ease((time - 0.34f) / 0.16f), home = Ease((time - 0.6f) / 0.4f);
        float side = values.GetFloat("variation") > 0.5f ? 1 : -1, down = strike * (1 - home), up = back * (1 - strike);
        var low = values.GetBool("crawling") ? 1 : 0;
        body.Turn(Bone.Spine, -8 * up + 7 * down - SpineRise * low, side * (10 * up - 8 * down));
        body.Turn(Bone.Chest, -12 * up + 9 * down - ChestRise * low, side * (16 * up - 14 * down));
        body.Turn(Bone.Head, 8 * up - 14 * down - HeadRise * low, -side * 10 * up);
        for (var i = 0; i < 2; i++)
        {
            float outwards = i == 0 ? 1 : -1, leads = outwards == side ? 1 : 0.6f;
            Vector3 place = new(outwards * (0.24f - 0.14f * down), 1.2f + 0.46f * up * leads + 0.04f * down, 0.5f - 0.1f * up + 0.24f * down);
            (var hand, var turn) = body.OnChest(place, Angles.ToRotation(10 - 60 * up + 30 * down, 0));
            body.Hand((byte)(i * 3), hand, turn);
        }
    }

    /// <summary>The chest goes where the shot pushes it, in half turns from ahead; the head whips after it.</summary>
    private static void Flinch(Stance body, float time, IAnimationValues values)
    {
        float hit = MathF.Exp(-time * 3.5f), late = MathF.Exp(-time * 3) * MathF.Cos(time * 9);
        (var aside, var ahead) = MathF.SinCos(values.GetFloat("damageDirection") * MathF.PI);
        var low = values.GetBool("crawling") ? 1 : 0;
        body.Turn(Bone.Spine, 18 * hit * ahead - SpineRise * low, 12 * hit * aside, -14 * hit * aside);
        body.Turn(Bone.Chest, 34 * hit * ahead - ChestRise * low, 26 * hit * aside, -16 * hit * aside);
        body.Turn(Bone.Head, -26 * late * ahead - HeadRise * low, -14 * late, 20 * late * aside);
    }

    private static void Stoop(Stance body, float time, IAnimationValues values)
    {
        var lean = values.GetFloat("lean") * 90;
        body.Turn(Bone.Spine, 10 + lean * 0.5f, 0, 8);
        body.Turn(Bone.Chest, 8 + lean * 0.5f, 0, 6);
    }
}
