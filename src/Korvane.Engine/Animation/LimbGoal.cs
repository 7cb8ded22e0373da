namespace Korvane.Engine;

using System.Numerics;

/// <summary>
/// Bends an arm or a leg of two bones so that its end reaches a goal, after the animation has posed it. The component
/// sits on the upper bone; the lower one and the end are below it.
/// </summary>
public sealed class LimbGoal : SceneComponent
{
    public Transform? Lower { get; set; }
    public Transform? End { get; set; }
    public Transform? Goal { get; set; }

    /// <summary>Where the elbow or knee points to; without one it bends as the animation has it.</summary>
    public Transform? Hint { get; set; }

    /// <summary>0 leaves the animation, 1 reaches the goal.</summary>
    public float Strength { get; set; } = 1;

    /// <summary>From half this distance on the goal lets go: a hand that is farther away has business elsewhere.</summary>
    public float Within { get; set; } = float.PositiveInfinity;

    protected internal override void OnEnable() => World.Use<LimbService>().Limbs.Add(this);
    protected internal override void OnDisable() => World.Use<LimbService>().Limbs.Remove(this);

    internal void Reach()
    {
        if (Strength <= 0 || Lower == null || End == null || Goal == null || Goal.Owner.Destroyed)
            return;
        Vector3 root = Transform.Position, elbow = Lower.Position, end = End.Position;
        var strength = MathF.Min(Strength, 1) * Math.Clamp(2 - 2 * Vector3.Distance(end, Goal.Position) / Within, 0, 1);
        if (strength <= 0)
            return;
        var goal = Vector3.Lerp(end, Goal.Position, strength);
        float upper = Vector3.Distance(root, elbow), lower = Vector3.Distance(elbow, end);
        var distance = Math.Clamp(Vector3.Distance(root, goal), MathF.Abs(upper - lower) + 1e-3f, upper + lower - 1e-3f);
        var way = Direction(goal - root, Transform.Up);
        var side = (Hint is { Owner.Destroyed: false } ? Hint.Position : elbow) - root;
        var bend = Direction(side - way * Vector3.Dot(side, way), Transform.Right);

        // The triangle of two bone lengths and the way to the goal gives the place of the elbow.
        var along = (upper * upper - lower * lower + distance * distance) / (2 * distance);
        var newElbow = root + way * along + bend * MathF.Sqrt(MathF.Max(upper * upper - along * along, 0));
        Turn(Transform, elbow - root, newElbow - root);
        Turn(Lower, End.Position - Lower.Position, root + way * distance - Lower.Position);
        End.Rotation = Quaternion.Slerp(End.Rotation, Goal.Rotation, strength);
    }

    private static Vector3 Direction(Vector3 v, Vector3 otherwise) => v.LengthSquared() < 1e-10f ? otherwise : Vector3.Normalize(v);

    private static void Turn(Transform bone, Vector3 from, Vector3 to)
    {
        from = Vector3.Normalize(from);
        to = Vector3.Normalize(to);
        var axis = Vector3.Cross(from, to);
        if (axis.LengthSquared() < 1e-12f)
            return;
        var angle = MathF.Acos(Math.Clamp(Vector3.Dot(from, to), -1, 1));
        bone.Rotation = Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), angle) * bone.Rotation;
    }
}

/// <summary>Runs the limb goals of a world after its animations.</summary>
public sealed class LimbService : WorldService
{
    internal LiveList<LimbGoal> Limbs { get; } = new();

    protected internal override void OnAttach() => World.Every(FramePhase.InverseKinematics, Reach);

    private void Reach()
    {
        foreach (var limb in Limbs)
            limb.Guard(static c => ((LimbGoal)c).Reach());
    }
}
