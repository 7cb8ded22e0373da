namespace Ashmere.Content.Environments;

using System.Collections;

/// <summary>Lets the bodies below it tumble off a cover, to the side from which the player looks. There they lie until the fight is over.</summary>
internal sealed class BreakingPieces : SceneComponent
{
    private const float Spin = 6;

    /// <summary>Where the cover ends, behind and ahead: inside of it, nothing can fall.</summary>
    public required (float Back, float Front) Ends { get; init; }

    protected override void OnStart() => StartRoutine(Fall());

    private IEnumerator Fall()
    {
        // The pieces come on after the whole, and what is still off can't be pushed.
        yield return null;
        foreach (var child in Transform.Children)
            child.Owner.Active = true;
        var isAhead = World.Use<DrawingService>().MainCamera is not { } camera || Transform.ToLocal(camera.Transform.Position).Z > 0;
        foreach (var body in Owner.GetAllBelow<Body>())
        {
            var place = body.Transform.LocalPosition;
            var half = body.Get<BoxCollider>()!.Size.Z / 2;
            body.Transform.LocalPosition = place with { Z = isAhead ? MathF.Max(place.Z, Ends.Front + half) : MathF.Min(place.Z, Ends.Back - half) };
            var way = new Vector3(place.X * 1.4f + Chance.Range(-0.4f, 0.4f), Chance.Range(1.2f, 2.2f), Chance.Range(0.5f, 1.2f) * (isAhead ? 1 : -1));
            body.AddImpulse(Vector3.Transform(way, Transform.Rotation));
            body.AngularVelocity = new Vector3(Chance.Range(-Spin, Spin), Chance.Range(-Spin, Spin), Chance.Range(-Spin, Spin));
        }
    }
}
