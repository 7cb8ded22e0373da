namespace Ashmere.Content.Figures.Motion;

using static Ashmere.Content.Figures.Motion.Words;

/// <summary>Somebody who stands and holds a lantern out into the dark, in the left hand.</summary>
public static class LanternMotion
{
    public static readonly AnimatorController Controller = new()
    {
        Rig = Skeleton.Rig,
        Parameters = [],
        Layers = [new AnimatorLayer("Base", Loop("Watch", 4.6f, Watch))],
    };

    private static void Watch(Stance body, float time, IAnimationValues values)
    {
        float breath = Wave(time), late = Wave(time - 0.15f);
        body.Hips(new(0.01f, -0.008f + 0.004f * breath, 0), 0, 0, 1.5f);
        body.Turn(Bone.Chest, -1.2f * breath);
        body.Turn(Bone.Head, 1 + breath, 22 + 5 * late);
        body.Foot(0, new(0.03f, 0, -0.04f), yaw: 14);
        body.Foot(3, new(-0.03f, 0, 0.05f), yaw: -8);
        body.Hand(0, new(0.31f, 0.87f + 0.004f * breath, 0.05f), Angles.ToRotation(-6, 0));
        body.Hand(3, new(-0.36f, 1.3f + 0.008f * breath, 0.42f), Angles.ToRotation(2.5f * late, 0, 1.5f * Wave(time * 2)));
    }
}
