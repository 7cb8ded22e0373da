/*
 * Shows a copy of a thing, scaled to fit and turning about its centre. Place clears the table,
 * measures the copy and resets the motion; OnFrame then moves the table itself, not the thing.
 * Whirl and Calm only set _whirl, which runs from 0 to 1 during a whirl and rests at 1.
 */
namespace Ashmere.UX.Popup;

/// <summary>Turns a thing slowly in the light, whatever its size. An upgrade lifts it and whirls it round.</summary>
public sealed class Turntable : SceneComponent
{
    private const float DegreesPerSecond = 36, SecondsToSpeed = 0.35f, SecondsOfWhirl = 1.7f, WhirlDegrees = 1080, Lift = 0.16f;

    private float _angle, _speed, _whirl = 1;
    private bool _turns;

    /// <summary>How long the thing is on the table, in metres.</summary>
    public float Length { get; set; } = 1;

    /// <summary>Where every thing begins: the side from which it looks best.</summary>
    public float StartDegrees { get; set; }

    public void Place(SceneObject template)
    {
        // Comes before the copy, as it removes all children and would take the new one too.
        Clear();
        var thing = World.Copy(template, Transform);
        var (low, high) = Measure(thing);
        // Fits nine tenths of the box's diagonal to Length: a diagonal of 2 and a Length of 1 give
        // a scale of about 0.56. The lower limit prevents a division by zero for a thing without
        // meshes.
        var scale = Length / MathF.Max((high - low).Length() * 0.9f, 0.01f);
        thing.Transform.LocalScale = new Vector3(scale);
        // Brings the middle of the box onto the axis. The box was measured unscaled, hence the
        // factor.
        thing.Transform.LocalPosition = -(low + high) / 2 * scale;
        (_angle, _speed, _turns) = (StartDegrees, 0, thing.GetBelow<DisableRotation>() == null);
        Calm();
    }

    public void Clear()
    {
        // Counts down, so that a child that drops out does not shift those still to come.
        for (var i = Transform.ChildCount - 1; i >= 0; i--)
            Transform.Children[i].Owner.Destroy();
    }

    public void Whirl() => _whirl = 0;

    public void Calm() => _whirl = 1;

    protected override void OnFrame()
    {
        var delta = World.Clock.Delta;
        // Closes about 63 percent of the gap to the wanted speed in each SecondsToSpeed, whatever
        // the frame rate.
        _speed += ((_turns ? DegreesPerSecond : 0) - _speed) * (1 - MathF.Exp(-delta / SecondsToSpeed));
        _angle = (_angle + _speed * delta) % 360;
        _whirl = MathF.Min(1, _whirl + delta / SecondsOfWhirl);
        // Fast at first, then slowing: halfway through, 945 of the 1080 degrees are done. The
        // total must stay a multiple of 360, or the thing would jump when a whirl starts.
        var turned = _angle + WhirlDegrees * (1 - MathF.Pow(1 - _whirl, 3));
        Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(turned));
        // The sine is 0 at both ends, so the thing rises from its place and settles there again,
        // highest at half time.
        Transform.LocalPosition = Transform.LocalPosition with { Y = MathF.Sin(_whirl * MathF.PI) * Lift };
    }

    /// <summary>The corners of all its meshes, as the thing itself sees them.</summary>
    private static (Vector3 Low, Vector3 High) Measure(SceneObject thing)
    {
        // Starts inside out, so that the first corner replaces both. If no mesh is found, low
        // stays above high and the method returns an empty box.
        var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var view in thing.GetAllBelow<MeshView>())
        {
            if (view.Mesh is not { } mesh)
                continue;
            for (var i = 0; i < 8; i++)
            {
                // The three lowest bits of i pick the side on each axis: 5 takes the highest X,
                // the lowest Y and the highest Z.
                var corner = new Vector3((i & 1) == 0 ? mesh.Min.X : mesh.Max.X, (i & 2) == 0 ? mesh.Min.Y : mesh.Max.Y, (i & 4) == 0 ? mesh.Min.Z : mesh.Max.Z);
                corner = thing.Transform.ToLocal(view.Transform.ToWorld(corner));
                (low, high) = (Vector3.Min(low, corner), Vector3.Max(high, corner));
            }
        }

        return low.X > high.X ? (Vector3.Zero, Vector3.Zero) : (low, high);
    }
}
