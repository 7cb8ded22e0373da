namespace Ashmere.Content.Figures.Motion;

using static Ashmere.Content.Figures.Motion.Words;

/// <summary>
/// Somebody who hangs from a rope by one foot, and has all the time in the world. The figure's own down is the world's up; the
/// rope ends so far below it.
/// </summary>
public static class HangingMotion
{
    public const float Rope = 0.5f;

    public static readonly AnimatorController Controller = new()
    {
        Rig = Skeleton.Rig,
        Parameters = [.. Floats("swayOffset", "idleOffset", "variation")],
        Layers = [new AnimatorLayer("Base", new AnimatorState("Hang", new Clip("Hang", 7, Hang, loops: true)))],
    };

    private static void Hang(Pose pose, float time, IAnimationValues values)
    {
        float sway = time + values.GetFloat("swayOffset"), own = time * 2 + values.GetFloat("idleOffset"), leads = values.GetFloat("variation");
        // Twice to and fro while the rope winds up and back once.
        var swing = Angles.ToRotation(4 * Wave(sway * 2 + 0.2f), 26 * Wave(sway), 6 * Wave(sway * 2));
        (pose[0].Position, pose[0].Rotation) = (Vector3.Transform(new(0, Rope, 0), swing), swing);

        var body = new Stance(pose);
        float pull = MathF.Max(Wave(own), 0), late = Wave(own - 0.12f);
        // It bends up towards whoever is there, and gives up.
        body.Hips(new(0, 0.02f, -0.03f), -6 + 4 * pull, 0, 4);
        body.Turn(Bone.Spine, -4 + 12 * pull, 5 * late, -3);
        body.Turn(Bone.Chest, -6 + 12 * pull, 8 * late, -4);
        body.Turn(Bone.Head, -14 + 20 * pull, 10 * late, 14 * (leads - 0.5f));
        body.Foot(0, new(-0.11f, 0, 0.02f), 50);
        body.Foot(3, new(-0.12f, 0.42f + 0.05f * late, 0.26f), 40);
        foreach (var side in Skeleton.Sides)
        {
            float outwards = side == 0 ? 1 : -1, reach = pull * (side == 0 ? leads : 1 - leads);
            (var hand, var turn) = body.OnChest(
                new(outwards * (0.2f + 0.03f * late), 1.98f - 0.45f * reach, 0.2f + 0.45f * reach), Angles.ToRotation(-80 + 60 * reach, outwards * 10));
            body.Hand(side, hand, turn);
        }
    }
}
