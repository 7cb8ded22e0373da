namespace Korvane.Engine;

using System.Numerics;
using Jitter2;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.Dynamics.Constraints;
using Jitter2.LinearMath;
using Solver = Jitter2.World;

// The solver never asks which hand its axes follow, so places and turns pass through unchanged.
public sealed partial class PhysicsService
{
    private readonly Dictionary<Collider, RigidBody> _still = [];
    private readonly Dictionary<BodyJoint, List<Constraint>> _joined = [];
    private readonly List<Collider> _gone = [];
    private Solver? _solver;

    internal LiveList<Body> Bodies { get; } = new();
    internal LiveList<BodyJoint> Joints { get; } = new();

    protected internal override void OnAttach() => World.Every(FramePhase.PhysicsStep, Step);
    protected internal override void OnQuit() => _solver?.Dispose();

    internal void Add(Body body) => Bodies.Add(body);

    internal void Remove(Body body)
    {
        Bodies.Remove(body);
        Leave(body);
    }

    private static Solver CreateSolver() => new()
    {
        SolveMode = SolveMode.Deterministic,
        SubstepCount = 2,
        SolverIterations = (6, 3),
        Gravity = new JVector(0, -Gravity, 0),
        BroadPhaseFilter = new GroupFilter(),
    };

    private void Leave(Body body)
    {
        if (body.Solid == null)
            return;
        foreach (var joint in Joints)
        {
            if (joint.Own == body || joint.Upper == body)
                Part(joint);
        }

        _solver!.Remove(body.Solid);
        body.Solid = null;
    }

    internal void Remove(BodyJoint joint)
    {
        Joints.Remove(joint);
        Part(joint);
    }

    private void Step()
    {
        var falls = false;
        foreach (var body in Bodies)
        {
            Place(body);
            falls |= !body.Kinematic;
        }

        // Most of the time nothing does, as on the map, and a still world costs nothing.
        if (!falls)
        {
            ForgetStill();
            return;
        }

        PlaceStill();
        foreach (var joint in Joints)
            Join(joint);
        _solver!.Step(Clock.PhysicsStep, false);
        // Parents come before their children in the list, as they were enabled first.
        foreach (var body in Bodies)
        {
            if (body.Kinematic || body.Solid is not { } solid)
                continue;
            body.Transform.Position = solid.Position - Vector3.Transform(body.Middle, solid.Orientation);
            body.Transform.Rotation = solid.Orientation;
            if (body.Loose && !solid.IsActive)
                body.Kinematic = true;
        }
    }

    private void PlaceStill()
    {
        foreach (var collider in Colliders)
        {
            if (_still.ContainsKey(collider) || collider.Body != null)
                continue;
            var solid = _solver!.CreateRigidBody();
            foreach (var shape in collider.Shapes(collider.Transform.WorldScale))
                solid.AddShape(shape);
            solid.MotionType = MotionType.Static;
            solid.Position = collider.Transform.ToWorld(collider.Center);
            solid.Orientation = collider.Transform.Rotation;
            _still.Add(collider, solid);
        }

        foreach ((var collider, var solid) in _still)
        {
            if (!collider.AtWork)
            {
                _solver!.Remove(solid);
                _gone.Add(collider);
            }
        }

        foreach (var collider in _gone)
            _still.Remove(collider);
        _gone.Clear();
    }

    /// <summary>Until something falls again, anything may be put elsewhere.</summary>
    private void ForgetStill()
    {
        foreach (var solid in _still.Values)
            _solver!.Remove(solid);
        _still.Clear();
    }

    /// <summary>Takes the body into the simulation, or out of it, as its settings ask.</summary>
    internal void Place(Body body)
    {
        if (body.Kinematic && !body.Pushes)
        {
            Leave(body);
        }
        else if (body.Solid == null)
        {
            var solid = (_solver ??= CreateSolver()).CreateRigidBody();
            body.Solid = solid;
            solid.Tag = body;
            AddShapes(body, solid);
            if (solid.Shapes.Count == 0)
                solid.AddShape(new SphereShape(0.05f));
            solid.SetMassInertia(body.Mass);
            solid.Friction = body.Friction;
            solid.Damping = (AirDrag, SpinDrag);
            Follow(body, solid);
            body.Apply();
        }
        else if (body.Kinematic)
        {
            Follow(body, body.Solid);
        }
    }

    private static void AddShapes(Body body, RigidBody solid)
    {
        // What has shrunk to nothing, such as a lost arm, takes no room.
        var colliders = body.Owner.GetAllBelow<Collider>().FindAll(c => c.Body == body && c.Enabled && c.Transform.WorldScale is var scale && scale.X * scale.Y * scale.Z != 0);
        var back = Quaternion.Conjugate(body.Transform.Rotation);
        Vector3 Offset(Collider collider) => Vector3.Transform(collider.Transform.ToWorld(collider.Center) - body.Transform.Position, back);
        // The solver lets a body weigh where its place is: a limb that weighed at its joint would never hang down.
        body.Middle = colliders.Count == 0 ? default : colliders.Aggregate(Vector3.Zero, (sum, collider) => sum + Offset(collider)) / colliders.Count;
        foreach (var collider in colliders)
        {
            var place = ToColumns(Matrix4x4.CreateFromQuaternion(back * collider.Transform.Rotation));
            foreach (var shape in collider.Shapes(collider.Transform.WorldScale))
                solid.AddShape(new TransformedShape(shape, Offset(collider) - body.Middle, place));
        }
    }

    private static void Follow(Body body, RigidBody solid)
    {
        solid.Position = body.Transform.Position + Vector3.Transform(body.Middle, body.Transform.Rotation);
        solid.Orientation = body.Transform.Rotation;
    }

    private void Join(BodyJoint joint)
    {
        var free = joint.Own is { Kinematic: false, Solid: not null } && joint.Upper is { Kinematic: false, Solid: not null };
        if (free == _joined.ContainsKey(joint))
            return;
        if (!free)
        {
            Part(joint);
            return;
        }

        // Limits count from the pose at their making: put the body there, join, and put it back.
        RigidBody own = joint.Own!.Solid!, upper = joint.Upper!.Solid!;
        (var position, var turn) = (own.Position, own.Orientation);
        var built = joint.BuiltPose * joint.Upper.Transform.LocalToWorld;
        if (Matrix4x4.Decompose(built, out _, out var builtTurn, out var place))
        {
            own.Position = place + Vector3.Transform(joint.Own.Middle, builtTurn);
            own.Orientation = builtTurn;
        }

        Vector3 Turned(Vector3 axis) => Vector3.Normalize(Vector3.Transform(axis, (Quaternion)own.Orientation));
        var made = new List<Constraint>();
        var socket = _solver!.CreateConstraint<BallSocket>(upper, own);
        socket.Initialize(place);
        made.Add(socket);
        if (joint.HingeAxis != default)
        {
            var hinge = _solver.CreateConstraint<HingeAngle>(upper, own);
            hinge.Initialize(Turned(joint.HingeAxis), AngularLimit.FromDegree(joint.HingeLimits.X, joint.HingeLimits.Y));
            made.Add(hinge);
        }
        else
        {
            JVector axis = Turned(joint.Axis);
            var cone = _solver.CreateConstraint<ConeLimit>(upper, own);
            cone.Initialize(axis, AngularLimit.FromDegree(0, joint.Swing));
            var twist = _solver.CreateConstraint<TwistAngle>(upper, own);
            twist.Initialize(axis, axis, AngularLimit.FromDegree(joint.LowTwist ?? -joint.Twist, joint.Twist));
            twist.Bias *= joint.Spring;
            twist.Softness /= joint.Damper;
            made.Add(cone);
            made.Add(twist);
        }

        own.Position = position;
        own.Orientation = turn;
        _joined.Add(joint, made);
    }

    private void Part(BodyJoint joint)
    {
        if (!_joined.Remove(joint, out var made))
            return;
        foreach (var constraint in made)
            _solver!.Remove(constraint);
    }

    /// <summary>The solver multiplies columns where we multiply rows.</summary>
    private static JMatrix ToColumns(Matrix4x4 m) => new(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, m.M13, m.M23, m.M33);

    private sealed class GroupFilter : IBroadPhaseFilter
    {
        public bool Filter(IDynamicTreeProxy a, IDynamicTreeProxy b) =>
            (a as RigidBodyShape)?.RigidBody.Tag is not Body { Group: not 0 } first
            || (b as RigidBodyShape)?.RigidBody.Tag is not Body second || first.Group != second.Group;
    }
}
