using System.Numerics;
using Korvane.Engine;

namespace Ashmere.Content.Figures.Motion;

/// <summary>People who wait for help: the less health is left, the lower they sink.</summary>
public static class SurvivorMotion
{
    public static readonly AnimatorController Controller = new()
    {
        Rig = Skeleton.Rig,
        Parameters = [new("speedX"), new("speedY"), new("turning"), new("health", Start: 0.75f), new("MoveSpeed"), new("struggle", AnimatorParameterKind.Bool)],
        Layers =
        [
            new AnimatorLayer("Base",
                new("Wait", new Clip("Wait", 2.8f, (pose, time, values) => Wait(new Stance(pose), time, values), loops: true))
                {
                    Transitions =
                    [
                        new("Struggle", "struggle") { Seconds = 0.2f },
                        new("Move", new AnimatorCondition("speedY", Comparison.Below, -0.05f)), new("Move", new AnimatorCondition("speedY", Comparison.Above, 0.05f)),
                        new("Move", new AnimatorCondition("turning", Comparison.Above, 0.3f)), new("Move", new AnimatorCondition("turning", Comparison.Below, -0.3f)),
                        new("Follow", new AnimatorCondition("MoveSpeed", Comparison.Above, 0.02f)) { Seconds = 0.25f },
                    ],
                },
                new("Move", new Clip("Move", 1, (pose, time, values) => Shuffle(new Stance(pose), time, Gait.From(values)), loops: true) { Pace = Gait.Pace })
                {
                    Transitions =
                    [
                        new("Struggle", "struggle") { Seconds = 0.2f },
                        new("Wait", new("speedY", Comparison.Above, -0.04f), new("speedY", Comparison.Below, 0.04f), new("turning", Comparison.Above, -0.25f), new("turning", Comparison.Below, 0.25f)) { Seconds = 0.25f },
                    ],
                },
                new("Follow", new Clip("Follow", 1, (pose, time, values) => Walking.OnMap(new Stance(pose), time, values), loops: true) { Pace = Walking.MapPace })
                {
                    Transitions = [new("Wait", new AnimatorCondition("MoveSpeed", Comparison.Below, 0.01f)) { Seconds = 0.3f }],
                },
                new("Struggle", new Clip("Struggle", 0.8f, (pose, time, values) => Struggle(new Stance(pose), time, values), loops: true))
                {
                    Transitions = [new("Wait", new AnimatorCondition("struggle", Comparison.IsOff)) { Seconds = 0.3f }],
                }),
        ],
    };

    private static void Wait(Stance body, float time, IAnimationValues values)
    {
        float shiver = MathF.Sin(time * MathF.Tau * 9) * 0.4f, breath = MathF.Sin(time * MathF.Tau), weak = Math.Clamp(0.75f - values.GetFloat("health"), 0, 1);
        body.Hips(new(0, -0.05f - 0.34f * weak, -0.04f * weak), 3 + 10 * weak);
        body.Turn(Bone.Spine, 4 + 12 * weak);
        body.Turn(Bone.Chest, 5 - breath + 10 * weak, shiver);
        body.Turn(Bone.Head, 4 - 14 * weak, 14 * breath * breath * breath);
        body.Foot(0, new(-0.02f, 0, -0.04f), yaw: 4);
        body.Foot(3, new(0.02f, 0, 0.05f), yaw: -4);
        foreach (byte side in Skeleton.Sides)
        {
            float outwards = side == 0 ? 1 : -1;
            (Vector3 hand, Quaternion turn) = body.OnChest(new(outwards * 0.07f, 1.3f + 0.04f * outwards, 0.22f), Angles.ToRotation(-50, -outwards * 60));
            body.Hand(side, hand, turn);
        }
    }

    private static void Shuffle(Stance body, float time, Gait gait)
    {
        Walking.Stride(body, gait, time);
        Walking.SwingArms(body, time, 0.6f, 0);
    }

    private static void Struggle(Stance body, float time, IAnimationValues values)
    {
        float pull = MathF.Sin(time * MathF.Tau), shake = MathF.Sin(time * MathF.Tau * 3), weak = Math.Clamp(0.75f - values.GetFloat("health"), 0, 1);
        body.Hips(new(0.03f * shake, -0.12f - 0.3f * weak, -0.12f + 0.05f * pull), -12 + 4 * pull, 6 * shake);
        body.Turn(Bone.Spine, -6);
        body.Turn(Bone.Chest, -8 + 6 * pull, 8 * shake);
        body.Turn(Bone.Head, -10, -24 + 12 * shake);
        body.Foot(0, new(0.04f, 0, -0.24f), 12, 12);
        body.Foot(3, new(-0.04f, 0, 0.14f));
        body.Hand(0, new(0.2f, 1.42f - 0.3f * weak, 0.4f + 0.06f * pull), Angles.ToRotation(-70, 0));
        body.Hand(3, new(-0.2f, 1.36f - 0.3f * weak, 0.4f + 0.06f * pull), Angles.ToRotation(-70, 0));
    }
}
