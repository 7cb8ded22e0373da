namespace Ashmere.Content.Figures;

/// <summary>Where a figure's joints are while its mesh is made: feet on the ground, facing ahead.</summary>
public sealed class Skeleton
{
    public const int BoneCount = 17;

    /// <summary>What to add to a right bone: nothing, or the way to its left twin.</summary>
    public static ReadOnlySpan<byte> Sides => [0, 3];

    // The game looks for some of these names, so they are part of its language.
    private static readonly string[] s_names =
    [
        "Bind_Hips", "Bind_Spine", "Chest", "Bind_Neck", "Bind_Head",
        "Bind_RightArm", "Bind_RightForearm", "Bind_RightHand", "Bind_LeftArm", "Bind_LeftForearm", "Bind_LeftHand",
        "Bind_RightThigh", "Bind_RightShin", "Bind_RightFoot", "Bind_LeftThigh", "Bind_LeftShin", "Bind_LeftFoot",
    ];

    private static readonly Bone[] s_parents =
    [
        Bone.Hips, Bone.Hips, Bone.Spine, Bone.Chest, Bone.Neck,
        Bone.Chest, Bone.RightArm, Bone.RightForearm, Bone.Chest, Bone.LeftArm, Bone.LeftForearm,
        Bone.Hips, Bone.RightThigh, Bone.RightShin, Bone.Hips, Bone.LeftThigh, Bone.LeftShin,
    ];

    private readonly Vector3[] _joints = new Vector3[BoneCount];

    /// <summary>The order in which clips move bones: slot 0 is the figure itself, then every bone.</summary>
    public static readonly Rig Rig = new(s_names);

    public Vector3 this[Bone bone]
    {
        get => _joints[(int)bone];
        set => _joints[(int)bone] = value;
    }

    public static string NameOf(Bone bone) => s_names[(int)bone];
    public static Bone ParentOf(Bone bone) => s_parents[(int)bone];

    /// <summary>For a layer that moves only some bones.</summary>
    public static float[] Mask(Bone first, Bone last, float weight = 1)
    {
        var mask = new float[BoneCount + 1];
        Array.Fill(mask, weight, (int)first + 1, last - first + 1);
        return mask;
    }

    /// <summary>Both sides at once, from the right one's place.</summary>
    public void Mirror(Bone right, Vector3 joint)
    {
        this[right] = joint;
        this[right + 3] = joint with { X = -joint.X };
    }

    public Matrix4x4[] BindPoses() => [.. _joints.Select(joint => Matrix4x4.CreateTranslation(-joint))];

    /// <summary>The bones as scene objects below the figure, so that weapons, colliders and effects can hang on them.</summary>
    public Transform[] AddTo(SceneObject figure)
    {
        var bones = new Transform[BoneCount];
        for (var i = 0; i < BoneCount; i++)
        {
            var parent = (int)s_parents[i];
            var bone = new SceneObject(s_names[i]);
            bone.Transform.LocalPosition = i == 0 ? _joints[0] : _joints[i] - _joints[parent];
            (i == 0 ? figure : bones[parent].Owner).AddChild(bone);
            bones[i] = bone.Transform;
        }

        return bones;
    }
}
