namespace Ashmere.Content.Figures.Motion;

using static Ashmere.Content.Figures.Motion.Words;
using static Korvane.Engine.Smooth;

/// <summary>
/// The first fight begins as a scene: somebody talks to the player, and something stands behind her. Everybody moves from
/// the scene's own place, which is where the player stands.
/// </summary>
internal static class OpeningScene
{
    /// <summary>The switch that plays it, and the way on through it.</summary>
    public const string Name = "Combat101", Advance = "advanceCutscene", Path = "advanceCutscenePath";

    /// <summary>Where her place in the fight is.</summary>
    private static readonly Vector3 s_home = new(-1.15f, 0, 3.6f);

    private static readonly Vector3 s_speaks = new(-0.36f, 0, 1.8f), s_stepsAside = new(-0.55f, 0, 1.95f);

    public static AnimatorParameter[] Parameters => [new(Advance, AnimatorParameterKind.Trigger), new(Path, AnimatorParameterKind.Integer)];

    public static AnimatorTransition Begins => To("Warns", 0, Name);

    public static AnimatorState[] Companion(Hold hold) =>
    [
        Scene("Warns", 4.6f, loops: true, Warn, To("LooksRound", 0.25f, Advance, new(Path, Comparison.Equal, 0)), To("Startles", 0.12f, Advance), Ends),
        Scene("LooksRound", 3, loops: true, (pose, time, _) => Look(pose, time, s_speaks), To("Speaks", 0.35f, Advance), Ends),
        Scene("Startles", 3, loops: true, (pose, time, _) => Look(pose, time, s_stepsAside), To("Speaks", 0.35f, Advance), Ends),
        Scene("Speaks", 4.6f, loops: true, Speak, To("WalksHome", 0.3f, Advance), Ends),
        Scene("WalksHome", 1.9f, loops: false, (pose, time, _) => WalkHome(pose, hold, time), Ends),
    ];

    /// <summary>One is close already, the other comes from afar.</summary>
    public static AnimatorState[] Rotling(bool isNear) =>
    [
        isNear
            ? Scene("Warns", 9, loops: false, (pose, time, values) => Come(pose, time, 9, new(0.5f, 0, 2.5f), new(0.42f, 0, 2.12f), values), To("Comes", 0.3f, Advance))
            : Scene("Warns", 12, loops: false, (pose, time, values) => Come(pose, time, 12, new(0.1f, 0, 7.6f), new(0.2f, 0, 4.6f), values), To("Comes", 0.3f, Advance)),
        isNear
            ? Scene("Comes", 2.4f, loops: false, (pose, time, values) => Come(pose, time, 2.4f, new(0.42f, 0, 2.12f), new(0.2f, 0, 1.95f), values))
            : Scene("Comes", 3.4f, loops: false, (pose, time, values) => Come(pose, time, 3.4f, new(0.2f, 0, 4.6f), new(0.36f, 0, 2.2f), values)),
    ];

    private static AnimatorTransition Ends => To("Idle", 0.3f, Off(Name));

    private static AnimatorState Scene(string name, float seconds, bool loops, Action<Pose, float, IAnimationValues> play, params AnimatorTransition[] ways) =>
        new(name, new Clip(name, seconds, (pose, time, values) => play(pose, time, values), loops)) { Transitions = ways };

    private static void Put(Pose pose, Vector3 place, float yaw) => (pose[0].Position, pose[0].Rotation) = (place, Angles.ToRotation(0, yaw));

    /// <summary>To the player, with a thumb over one shoulder.</summary>
    private static void Warn(Pose pose, float time, IAnimationValues values)
    {
        Put(pose, s_speaks, 184);
        float breath = Wave(time), point = Wave(time * 3);
        var body = new Stance(pose);
        body.Hips(new(0, -0.012f + 0.003f * breath, 0), yaw: 8);
        body.Turn(Bone.Spine, 0, 2);
        body.Turn(Bone.Chest, -breath, 6, -2);
        body.Turn(Bone.Head, 2 + breath, -10, 6);
        body.Foot(0, new(0.03f, 0, 0.05f), yaw: 12);
        body.Foot(3, new(-0.02f, 0, -0.05f), yaw: -14);
        (var hanging, var hangs) = body.OnChest(new(0.26f, 0.92f, 0.08f), Angles.ToRotation(-8, 0));
        body.Hand(0, hanging, hangs);
        (var thumb, var points) = body.OnChest(new(-0.35f, 1.47f + 0.012f * point, 0.06f - 0.03f * MathF.Max(point, 0)), Angles.ToRotation(-120, 0, 30));
        body.Hand(3, thumb, points);
    }

    /// <summary>Over one shoulder, to what is still there.</summary>
    private static void Look(Pose pose, float time, Vector3 place)
    {
        Put(pose, place, 205);
        var body = new Stance(pose);
        var breath = Wave(time);
        body.Hips(new(-0.03f, -0.05f + 0.004f * breath, 0), 4, -18);
        body.Turn(Bone.Spine, 4, -14);
        body.Turn(Bone.Chest, 6 - breath, -26, 2);
        body.Turn(Bone.Head, -2, -58, 4);
        body.Foot(0, new(0.09f, 0, 0.1f), yaw: 10);
        body.Foot(3, new(-0.09f, 0, -0.1f), yaw: -30);
        foreach (var side in Skeleton.Sides)
        {
            float outwards = side == 0 ? 1 : -1;
            (var hand, var turn) = body.OnChest(new(outwards * 0.27f, 1.12f, 0.24f), Angles.ToRotation(-40, outwards * -20));
            body.Hand(side, hand, turn);
        }
    }

    private static void Speak(Pose pose, float time, IAnimationValues values)
    {
        Put(pose, s_speaks, 182);
        var body = new Stance(pose);
        float breath = Wave(time), tell = Wave(time * 2);
        body.Hips(new(0, -0.012f + 0.003f * breath, 0), yaw: -6);
        body.Turn(Bone.Spine, 1, -2);
        body.Turn(Bone.Chest, 1 - breath, -4, 1);
        body.Turn(Bone.Head, 1 + 2 * tell, 4, 5);
        body.Foot(0, new(0.03f, 0, -0.06f), yaw: 16);
        body.Foot(3, new(-0.02f, 0, 0.07f), yaw: -9);
        (var hanging, var hangs) = body.OnChest(new(0.25f, 0.92f, 0.12f), Angles.ToRotation(-12, 0));
        body.Hand(0, hanging, hangs);
        (var open, var opens) = body.OnChest(new(-0.24f, 1.2f + 0.02f * tell, 0.29f), Angles.ToRotation(-50, 0, -40));
        body.Hand(3, open, opens);
    }

    /// <summary>Turns round and goes to her place beside the player.</summary>
    private static void WalkHome(Pose pose, Hold hold, float time)
    {
        float turned = Ease(time / 0.25f), way = Ease((time - 0.1f) / 0.9f);
        var ahead = s_home - s_speaks;
        var heading = MathF.Atan2(ahead.X, ahead.Z) * 180 / MathF.PI;
        Put(pose, Vector3.Lerp(s_speaks, s_home, way), float.Lerp(float.Lerp(-178, heading, turned), 0, Ease((time - 0.75f) / 0.25f)));
        var speed = 1.7f * MathF.Sin(MathF.PI * Math.Clamp(way, 0.05f, 0.95f));
        var body = new Stance(pose);
        HeroClips.Walk(body, hold, new Gait(speed, Vector2.UnitY), time * 2.4f);
    }

    private static void Come(Pose pose, float time, float seconds, Vector3 from, Vector3 to, IAnimationValues values)
    {
        Put(pose, Vector3.Lerp(from, to, time), 182);
        // It sways and drags a foot even where it hardly moves.
        RotlingMotion.Approach(new Stance(pose), time * seconds, MathF.Max(Vector3.Distance(from, to) / seconds, 0.12f), 1 - time * 0.2f, values);
    }
}
