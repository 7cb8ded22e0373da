namespace Ashmere.Content.Figures.Motion;

using static Ashmere.Content.Figures.Motion.Words;

/// <summary>How a healthy person walks and runs.</summary>
public static class Walking
{
    /// <summary>Metres a second at which the value "MoveSpeed" reaches 1 on the map.</summary>
    private const float MapSpeed = 3.2f;

    /// <summary>Rounds a second for a clip of one second. Those who stand still breathe.</summary>
    public static float MapPace(IAnimationValues values)
    {
        var speed = values.GetFloat("MoveSpeed") * MapSpeed;
        return MathF.Max(speed / Gait.Stride(speed), 0.22f);
    }

    public static void OnMap(Stance body, float time, IAnimationValues values)
    {
        float speed = values.GetFloat("MoveSpeed") * MapSpeed, moving = MathF.Min(speed * 2, 1), run = Gait.Run(speed);
        var breath = Wave(time);
        if (speed > 0.02f)
        {
            Stride(body, new Gait(speed, Vector2.UnitY) { Lift = 0.09f + 0.12f * run, Standing = 0.6f - 0.22f * run }, time);
        }
        else
        {
            body.Hips(new(0, -0.008f + 0.004f * breath, 0));
            body.Turn(Bone.Chest, -1.5f * breath);
            body.Turn(Bone.Head, 1.5f * breath, 9 * Wave(time * 0.5f));
            body.Foot(0, new(0.02f, 0, 0), yaw: 12);
            body.Foot(3, new(-0.02f, 0, 0.02f), yaw: -10);
        }

        SwingArms(body, time, moving, run);
    }

    /// <summary>Hips, back and feet of a healthy step.</summary>
    public static void Stride(Stance body, Gait gait, float time)
    {
        float run = Gait.Run(gait.Speed), pace = MathF.Min(gait.Speed, 1);
        // Walkers are highest above the standing foot, runners between two steps.
        var bob = Wave(time * 2 - 0.35f) * (0.016f + 0.02f * run) * (run > 0.5f ? -1 : 1) * pace;
        var step = Wave(time + 0.02f);
        body.Hips(
            new(0.014f * Wave(time - 0.2f) * pace, -0.03f * pace - 0.03f * run + bob, 0), (3 + 6 * run) * gait.Heading.Y * pace, 6 * step * pace,
            2.5f * Wave(time - 0.25f) * pace);
        body.Turn(Bone.Spine, 2 * run, -4 * step * pace);
        body.Turn(Bone.Chest, 3 * run, -7 * step * pace, -2 * Wave(time - 0.25f) * pace);
        body.Turn(Bone.Head, -3 - 8 * run, 5 * step * pace);
        gait.PlaceFeet(body, time);
    }

    /// <summary>Free arms that swing against the legs.</summary>
    public static void SwingArms(Stance body, float time, float moving, float run)
    {
        foreach (var side in Skeleton.Sides)
        {
            float swing = -Wave(time + (side == 0 ? 0.27f : 0.77f)) * moving, outwards = side == 0 ? 1 : -1;
            Vector3 hand = new(outwards * (0.31f - 0.07f * run), 0.87f + 0.25f * run + 0.05f * MathF.Abs(swing), 0.04f + (0.2f + 0.1f * run) * swing + 0.1f * run);
            (var place, var turn) = body.OnChest(hand, Angles.ToRotation(-20 * swing - 60 * run, 0));
            body.Hand(side, place, turn);
        }
    }
}
