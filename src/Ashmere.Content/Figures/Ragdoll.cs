namespace Ashmere.Content.Figures;

using Ashmere.Combat;
using Ashmere.Model.Combat;

/// <summary>
/// What shots meet and what falls when a figure dies: a shape, a body and a joint on each large bone. The bodies follow the
/// animation until they are released.
/// </summary>
public static class Ragdoll
{
    /// <summary>Bodies of figures pass through each other: corpses lie on a heap, and nobody trips over his own feet.</summary>
    private const int Figures = 1;

    private static readonly Vector3 s_side = Vector3.UnitX;

    /// <param name="girth">How thick the limbs are, compared with a grown person.</param>
    public static void AddTo(Transform[] bones, Skeleton skeleton, float girth)
    {
        Vector3 hips = skeleton[Bone.Hips], chest = skeleton[Bone.Chest], neck = skeleton[Bone.Neck], head = skeleton[Bone.Head];
        AddBody(Bone.Hips, 12, Box(hips - new Vector3(0, 0.09f, 0), chest, 0.13f), null);
        AddBody(Bone.Chest, 16, Box(chest, neck - new Vector3(0, 0.04f, 0), 0.15f), new BodyJoint { Swing = 35, Twist = 25 });
        // With the jaw, which hangs low: whoever aims at an open mouth hits the head.
        AddBody(Bone.Head, 5, new BoxCollider { Center = new Vector3(0, 0.08f, 0.045f), Size = new Vector3(0.27f, 0.4f, 0.3f) }, new BodyJoint { Swing = 45, Twist = 50 });
        foreach (var side in Skeleton.Sides)
        {
            (var shoulder, var elbow, var wrist) = (skeleton[Bone.RightArm + side], skeleton[Bone.RightForearm + side], skeleton[Bone.RightHand + side]);
            (var hip, var knee, var ankle) = (skeleton[Bone.RightThigh + side], skeleton[Bone.RightShin + side], skeleton[Bone.RightFoot + side]);
            AddBody(Bone.RightArm + side, 3, Box(shoulder, elbow, 0.05f), new BodyJoint { Axis = Vector3.Normalize(elbow - shoulder), Swing = 100, Twist = 40 });
            AddBody(Bone.RightForearm + side, 2, Box(elbow, wrist, 0.045f), new BodyJoint { HingeAxis = s_side, HingeLimits = new Vector2(-130, 10) });
            AddBody(Bone.RightThigh + side, 8, Box(hip, knee, 0.07f), new BodyJoint { Axis = Vector3.Normalize(knee - hip), Swing = 70, Twist = 25 });
            AddBody(
                Bone.RightShin + side, 5, Box(knee, ankle - new Vector3(0, 0.05f, 0), 0.055f),
                new BodyJoint { HingeAxis = s_side, HingeLimits = new Vector2(-3, 135) });
        }

        void AddBody(Bone bone, float mass, Collider shape, BodyJoint? joint)
        {
            var owner = bones[(int)bone].Owner;
            owner.Add(shape);
            owner.Add(new CombatCollider { ColliderType = TypeOf(bone) });
            owner.Add(new Body { Mass = mass * girth, Kinematic = true, Pushes = false, Group = Figures });
            if (joint == null)
                return;
            owner.Add(joint);
            owner.Add(new RagdollJointRandomizer { AffectLowTwistLimit = bone is Bone.Head or Bone.RightArm or Bone.LeftArm });
        }

        static ColliderType TypeOf(Bone bone) => bone switch
        {
            Bone.Head => ColliderType.Head,
            Bone.RightArm or Bone.LeftArm => ColliderType.Arm,
            Bone.RightForearm or Bone.LeftForearm => ColliderType.ForeArm,
            Bone.RightThigh or Bone.LeftThigh or Bone.RightShin or Bone.LeftShin => ColliderType.Leg,
            _ => ColliderType.Body,
        };

        // Around the way from one joint to the next, in the bone's own space.
        BoxCollider Box(Vector3 from, Vector3 to, float radius) => new()
        {
            Center = (to - from) / 2,
            Size = Vector3.Abs(to - from) + new Vector3(2 * radius * girth, 0.02f, 2 * radius * girth),
        };
    }
}
