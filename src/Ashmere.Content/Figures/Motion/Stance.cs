using System.Numerics;
using Korvane.Engine;

namespace Ashmere.Content.Figures.Motion;

/// <summary>
/// Lets a clip speak of a body: it turns bones by degrees and puts hands and feet where they belong, in the figure's own
/// space. Set hips and spine first, then the limbs that hang on them. Works for every build, tall or small.
/// </summary>
public readonly struct Stance
{
    private readonly Pose _pose;
    private readonly Vector3 _hips;

    public Stance(Pose pose)
    {
        _pose = pose;
        _hips = pose[Slot(Bone.Hips)].Position;
    }

    /// <summary>How long the legs are, compared with those of a grown person.</summary>
    public float Size => _hips.Y / 0.92f;

    /// <summary>Moves the hips from where they rest, in metres of a grown person.</summary>
    public void Hips(Vector3 offset, float pitch = 0, float yaw = 0, float roll = 0)
    {
        _pose[Slot(Bone.Hips)].Position = _hips + offset * Size;
        Turn(Bone.Hips, pitch, yaw, roll);
    }

    /// <summary>Degrees: ahead, to the right, and towards the left shoulder.</summary>
    public void Turn(Bone bone, float pitch, float yaw = 0, float roll = 0) =>
        _pose[Slot(bone)].Rotation = Angles.ToRotation(pitch, yaw, roll);

    /// <summary>Where the joint is while nobody moves.</summary>
    public Vector3 Rest(Bone bone)
    {
        Vector3 sum = _hips;
        for (; bone != Bone.Hips; bone = Skeleton.ParentOf(bone))
            sum += _pose[Slot(bone)].Position;
        return sum;
    }

    /// <summary>Moves a foot from where it rests. The knee looks where the hips look.</summary>
    public void Foot(byte side, Vector3 offset, float pitch = 0, float yaw = 0)
    {
        Bone foot = Bone.RightFoot + side;
        Quaternion turn = Angles.ToRotation(pitch, yaw);
        Reach(Bone.RightThigh + side, Rest(foot) + offset * Size, Vector3.Transform(Vector3.UnitZ, Place(Bone.Hips).Rotation), turn);
    }

    /// <summary>Puts a hand at a place measured on a grown person, and turns it.</summary>
    public void Hand(byte side, Vector3 place, Quaternion turn)
    {
        // Elbows point down, outwards and back, as far as the hand lets them.
        var elbow = new Vector3(side == 0 ? 0.45f : -0.45f, -1, -0.5f);
        Reach(Bone.RightArm + side, place * Size, elbow, turn);
    }

    /// <summary>
    /// Puts a hand at a place with the forearm coming from a direction, wherever the shoulder is: for arms that come into
    /// view from below.
    /// </summary>
    public void Forearm(byte side, Vector3 place, Vector3 along, Quaternion turn)
    {
        ref PoseSlot forearm = ref _pose[Slot(Bone.RightForearm + side)], hand = ref _pose[Slot(Bone.RightHand + side)];
        (Vector3 shoulder, Quaternion carried) = Place(Bone.RightArm + side);
        Quaternion unturned = Quaternion.Conjugate(carried);
        along = Vector3.Normalize(along);
        forearm.Position = Vector3.Transform(place * Size - along * hand.Position.Length() - shoulder, unturned);
        forearm.Rotation = Between(hand.Position, Vector3.Transform(along, unturned));
        hand.Rotation = Quaternion.Conjugate(carried * forearm.Rotation) * turn;
    }

    /// <summary>Where a place on the chest of a grown person, and a turn there, are now.</summary>
    public (Vector3 Place, Quaternion Turn) OnChest(Vector3 place, Quaternion turn)
    {
        (Vector3 chest, Quaternion rotation) = Place(Bone.Chest);
        return ((chest + Vector3.Transform(place * Size - Rest(Bone.Chest), rotation)) / Size, rotation * turn);
    }

    /// <summary>How far the chest is from where it rests, measured on a grown person.</summary>
    public Vector3 ChestShift => (Place(Bone.Chest).Position - Rest(Bone.Chest)) / Size;

    /// <summary>Where a bone is now, with all that carries it.</summary>
    public (Vector3 Position, Quaternion Rotation) Place(Bone bone)
    {
        ref PoseSlot slot = ref _pose[Slot(bone)];
        if (bone == Bone.Hips)
            return (slot.Position, slot.Rotation);
        (Vector3 position, Quaternion rotation) = Place(Skeleton.ParentOf(bone));
        return (position + Vector3.Transform(slot.Position, rotation), rotation * slot.Rotation);
    }

    private static int Slot(Bone bone) => (int)bone + 1;

    /// <summary>Bends the two bones of a limb so that its end comes to the goal.</summary>
    private void Reach(Bone upper, Vector3 goal, Vector3 bend, Quaternion turn)
    {
        ref PoseSlot first = ref _pose[Slot(upper)], second = ref _pose[Slot(upper + 1)], end = ref _pose[Slot(upper + 2)];
        (Vector3 carrier, Quaternion carried) = Place(Skeleton.ParentOf(upper));
        Vector3 root = carrier + Vector3.Transform(first.Position, carried);
        float a = second.Position.Length(), b = end.Position.Length();
        Vector3 way = goal - root;
        float distance = Math.Clamp(way.Length(), MathF.Abs(a - b) + 0.01f, a + b - 0.002f);
        way = Vector3.Normalize(way);
        bend = Vector3.Normalize(bend - way * Vector3.Dot(bend, way));
        float along = (a * a - b * b + distance * distance) / (2 * distance);
        Vector3 joint = way * along + bend * MathF.Sqrt(MathF.Max(a * a - along * along, 0));

        Quaternion upperTurn = carried * Between(second.Position, Vector3.Transform(joint, Quaternion.Conjugate(carried)));
        first.Rotation = Quaternion.Conjugate(carried) * upperTurn;
        Quaternion lowerTurn = upperTurn * Between(end.Position, Vector3.Transform(way * distance - joint, Quaternion.Conjugate(upperTurn)));
        second.Rotation = Quaternion.Conjugate(upperTurn) * lowerTurn;
        end.Rotation = Quaternion.Conjugate(lowerTurn) * turn;
    }

    /// <summary>The shortest turn from one direction to another.</summary>
    private static Quaternion Between(Vector3 from, Vector3 to)
    {
        from = Vector3.Normalize(from);
        to = Vector3.Normalize(to);
        return Quaternion.Normalize(new Quaternion(Vector3.Cross(from, to), 1.0001f + Vector3.Dot(from, to)));
    }
}
