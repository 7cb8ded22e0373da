namespace Ashmere.Combat;

using Ashmere.Model.Combat;
using Korvane.Sdk.Math;

// The crowd knows nothing of what the player sees. Who comes to bite him is shown where his face can be seen, and the others leave room.
public sealed partial class CombatRotlingView
{
    /// <summary>How far before its bite it begins to turn to its place, in metres.</summary>
    private const float LastSteps = 1.2f;

    /// <summary>How far those who wait stay behind, and from where on.</summary>
    private const float Room = 0.7f, RoomBegins = 4;

    /// <summary>How far it pulls itself up at most, as its feet mustn't be seen, and how fast.</summary>
    private const float MostLift = 0.4f, LiftSpeed = 1.2f;

    private float _lift;

    /// <summary>Where the player sees it bite, as high as its face is at least. Null while it has none.</summary>
    public Vector3? BitePlace { get; set; }

    public bool IsAboutToBitePlayer => GoesForPlayer && WayToBite < LastSteps;

    public bool IsInReachOfPlayer => GoesForPlayer && WayToBite <= 0;

    public override Vector3 TruePlace =>
        GoesForPlayer ? new((float)NavigationModel!.Position.X, Transform.Position.Y, (float)NavigationModel.Position.Y) : Transform.Position;

    private bool GoesForPlayer => !_arEnabled && Target is CombatPlayerView && Model is { IsAlive: true, AggroLevel: AggroLevel.Attack } && NavigationModel != null;

    private float WayToBite => (float)(FixedVec2.Distance(NavigationModel!.Position, NavigationObstacle.Ground(PlayerPosition)) - Model!.AttackRange);

    protected override Vector3 GetShownPlace(Vector3 place)
    {
        if (!GoesForPlayer)
            return place;
        var way = MathF.Max(WayToBite, 0);
        var waiting = place + Vector3.UnitZ * (Room * (1 - MathF.Min(way / RoomBegins, 1)));
        return BitePlace is { } goal ? Vector3.Lerp(goal with { Y = place.Y }, waiting, MathF.Min(way / LastSteps, 1)) : waiting;
    }

    /// <summary>From where it is shown, which may be a step beside its place in the crowd.</summary>
    private bool FacesPlayer() =>
        Vector3.Dot(Transform.Forward, Vector3.Normalize((PlayerPosition - Transform.Position) with { Y = 0 })) > CombatController.SeesFrom;

    /// <summary>Who crawls gets up, and the small and bent ones pull themselves up at the player, who doesn't see the ground so near to him.</summary>
    private void RearUp()
    {
        AnimationController!.SetRearing(BitePlace != null);
        var lift = BitePlace is { } place && IsInReachOfPlayer ? Math.Clamp(_lift + place.Y - Head!.Transform.Position.Y, _lift, MostLift) : 0;
        lift = _lift + Math.Clamp(lift - _lift, -LiftSpeed * World.Clock.Delta, LiftSpeed * World.Clock.Delta);
        Transform.Position += Vector3.UnitY * (lift - _lift);
        _lift = lift;
    }
}
