namespace Ashmere.Combat;

/// <summary>The bodies of a thing that may give way, and where each of them belongs.</summary>
internal sealed class LooseParts(SceneObject owner)
{
    private readonly List<(Body Body, Vector3 Position, Quaternion Rotation)> _parts =
        owner.GetAllBelow<Body>(includeInactive: true).ConvertAll(body => (body, body.Transform.LocalPosition, body.Transform.LocalRotation));

    public Body? Find(string name) => _parts.Find(part => part.Body.Owner.Name == name).Body;

    /// <summary>Whole again, and at rest.</summary>
    public void Restore()
    {
        foreach ((var body, var position, var rotation) in _parts)
        {
            (body.Transform.LocalPosition, body.Transform.LocalRotation) = (position, rotation);
            body.Velocity = body.AngularVelocity = Vector3.Zero;
        }
    }

    public void Release()
    {
        foreach (var body in Remaining())
        {
            body.Owner.Layer = Layers.Number("Ragdoll");
            body.Owner.Get<Collider>()?.Enabled = true;
            body.Kinematic = false;
        }
    }

    public void Hold()
    {
        foreach (var body in Remaining())
        {
            body.Owner.Layer = Layers.Number("Default");
            body.Kinematic = true;
        }
    }

    /// <summary>What has come to rest costs nothing any more.</summary>
    /// <param name="slowest">In metres a second.</param>
    public IEnumerator Settle(float seconds, float slowest)
    {
        yield return Wait.Seconds(seconds);
        foreach ((var body, _, _) in _parts)
        {
            while (!body.Destroyed && body.Velocity.Length() > slowest)
                yield return null;
        }

        foreach (var body in Remaining())
            body.Kinematic = true;
    }

    /// <summary>A lost limb has none any more.</summary>
    private IEnumerable<Body> Remaining() => _parts.Select(part => part.Body).Where(body => !body.Destroyed);
}
