namespace Ashmere.Content.Figures.Motion;

using static Ashmere.Content.Figures.Motion.Words;

/// <summary>One arm up, with whatever is in it.</summary>
internal static class Cheering
{
    /// <summary>For rotlings who see it and do the same. "side" is 1 for the right arm and -1 for the left, "height" that of the hand.</summary>
    public static readonly AnimatorController Onlooker = new()
    {
        Rig = Skeleton.Rig,
        Parameters = [.. Floats("idleOffset", "variation", "reach", "side", "height", "tilt"), .. Bools("upgrade")],
        Layers =
        [
            new AnimatorLayer("Base",
                Loop("Idle", 3.4f, RotlingMotion.Stand, To("Upgrade", 0.5f, "upgrade")),
                Loop(
                    "Upgrade", 3.4f, (body, time, values) => Raise(body, time, values.GetFloat("side"), values.GetFloat("height"), values.GetFloat("tilt")),
                    To("Idle", 0.3f, Off("upgrade")))),
        ],
    };

    /// <param name="side">1 for the right arm, -1 for the left one.</param>
    public static void Raise(Stance body, float time, float side, float height = 1.92f, float tilt = 0)
    {
        var breath = Wave(time);
        body.Hips(new(0.02f * side, -0.015f + 0.004f * breath, 0), yaw: 6 * side, roll: -2 * side);
        body.Turn(Bone.Spine, -3 + breath, -2 * side, 2 * side);
        body.Turn(Bone.Chest, -5 - breath, -4 * side, 2 * side);
        body.Turn(Bone.Head, -7 + breath, 4 * side, -3 * side + tilt);
        body.Foot(0, new(0.08f, 0, 0.04f), yaw: 20);
        body.Foot(3, new(-0.08f, 0, -0.03f), yaw: -22);
        (var up, var down) = side > 0 ? ((byte)0, (byte)3) : ((byte)3, (byte)0);
        body.Hand(up, new(0.46f * side, height + 0.02f * breath, 0.06f), Angles.ToRotation(-62, 18 * side, 8 * side));
        body.Hand(down, new(-0.22f * side, 1.03f, 0.1f), Angles.ToRotation(0, 70 * side, 0));
    }
}
