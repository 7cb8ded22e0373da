namespace Ashmere.Content.Figures.Motion;

using static Ashmere.Content.Figures.Motion.Words;

/// <summary>Two people in a dialogue, half turned to each other, with empty hands.</summary>
internal static class Talking
{
    /// <summary>At the left somebody who speaks and who listens, then the same at the right.</summary>
    public static readonly Action<Stance, Hold, float>[] Poses =
    [
        static (body, _, time) => Speak(body, time, 1), static (body, _, time) => Listen(body, time, 1),
        static (body, _, time) => Speak(body, time, -1), static (body, _, time) => Listen(body, time, -1),
    ];

    /// <summary>An open hand goes along with the words.</summary>
    private static void Speak(Stance body, float time, int side)
    {
        float breath = Wave(time), beat = Wave(time * 2) * (0.6f + 0.4f * Wave(time + 0.2f));
        Stand(body, side, breath);
        body.Turn(Bone.Chest, 1 - breath, -4 * side, side);
        body.Turn(Bone.Head, 1 + 2.5f * beat, (-12 + 2 * breath) * side, 5 * side);
        Hand(body, near: false, side, new(0.25f, 0.92f, 0.12f), new(-12, 0, 0));
        Hand(body, near: true, side, new(-0.24f, 1.2f + 0.035f * beat, 0.29f + 0.02f * breath), new(-50 - 8 * beat, 0, -40));
    }

    /// <summary>A thumb under the strap, and now and then a nod.</summary>
    private static void Listen(Stance body, float time, int side)
    {
        float breath = Wave(time), nod = MathF.Max(0, Wave(time * 3)) * MathF.Max(0, Wave(time + 0.5f));
        Stand(body, side, breath);
        body.Turn(Bone.Chest, -breath, -4 * side, side);
        body.Turn(Bone.Head, -2 + 6 * nod, -14 * side, 7 * side);
        Hand(body, near: true, side, new(-0.24f, 0.9f, 0.06f), new(-8, 0, 0));
        Hand(body, near: false, side, new(0.14f, 1.27f, 0.16f), new(-70, -50, 0));
    }

    private static void Stand(Stance body, int side, float breath)
    {
        body.Hips(new(0, -0.012f + 0.003f * breath, 0), yaw: -6 * side);
        body.Turn(Bone.Spine, 1 + breath, -2 * side);
        body.Foot(0, new(0.03f, 0, -0.06f * side), yaw: 14);
        body.Foot(3, new(-0.02f, 0, 0.06f * side), yaw: -12);
    }

    /// <param name="near">The hand on the side of the other one.</param>
    /// <param name="place">For somebody at the left; at the right all is mirrored.</param>
    private static void Hand(Stance body, bool near, int side, Vector3 place, Vector3 turn)
    {
        (var at, var turned) = body.OnChest(place with { X = place.X * side }, Angles.ToRotation(turn.X, turn.Y * side, turn.Z * side));
        body.Hand((byte)(near == side > 0 ? 3 : 0), at, turned);
    }
}
