namespace Ashmere.Content.Figures.Motion;

using static Ashmere.Content.Figures.Motion.Words;

/// <summary>People who wait for help: the less health is left, the lower they sink.</summary>
public static class SurvivorMotion
{
    public static readonly AnimatorController Controller = new()
    {
        Rig = Skeleton.Rig,
        Parameters = [.. Floats("speedX", "speedY", "turning", "MoveSpeed"), new("health", Start: 0.75f), .. Bools("struggle")],
        Layers =
        [
            new AnimatorLayer("Base",
                Loop("Wait", 2.8f, Wait, [To("Struggle", 0.2f, "struggle"), .. WhenMoving("Move"), To("Follow", 0.25f, Above("MoveSpeed", 0.02f))]),
                Loop("Move", Gait.Pace, Shuffle, To("Struggle", 0.2f, "struggle"), WhenStanding("Wait")),
                Loop("Follow", Walking.MapPace, Walking.OnMap, To("Wait", 0.3f, Below("MoveSpeed", 0.01f))),
                Loop("Struggle", 0.8f, Struggle, To("Wait", 0.3f, Off("struggle")))),
        ],
    };

    private static void Wait(Stance body, float time, IAnimationValues values)
    {
        float shiver = MathF.Sin(time * MathF.Tau * 9) * 0.4f, breath = Wave(time), weak = Math.Clamp(0.75f - values.GetFloat("health"), 0, 1);
        body.Hips(new(0, -0.05f - 0.34f * weak, -0.04f * weak), 3 + 10 * weak);
        body.Turn(Bone.Spine, 4 + 12 * weak);
        body.Turn(Bone.Chest, 5 - breath + 10 * weak, shiver);
        body.Turn(Bone.Head, 4 - 14 * weak, 14 * breath * breath * breath);
        body.Foot(0, new(-0.02f, 0, -0.04f), yaw: 4);
        body.Foot(3, new(0.02f, 0, 0.05f), yaw: -4);
        foreach (var side in Skeleton.Sides)
        {
            float outwards = side == 0 ? 1 : -1;
            (var hand, var turn) = body.OnChest(new(outwards * 0.07f, 1.3f + 0.04f * outwards, 0.22f), Angles.ToRotation(-50, -outwards * 60));
            body.Hand(side, hand, turn);
        }
    }

    private static void Shuffle(Stance body, float time, IAnimationValues values)
    {
        Walking.Stride(body, Gait.From(values), time);
        Walking.SwingArms(body, time, 0.6f, 0);
    }

    private static void Struggle(Stance body, float time, IAnimationValues values)
    {
        float pull = Wave(time), shake = MathF.Sin(time * MathF.Tau * 3), weak = Math.Clamp(0.75f - values.GetFloat("health"), 0, 1);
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
