namespace Ashmere.Content.Environments;

using Ashmere.Map;

/// <summary>A survivor who would stand inside the player, or inside another survivor, steps aside.</summary>
public sealed class ElbowRoom : SceneComponent
{
    /// <summary>Between the middles of two figures, and how fast one makes room, in metres of the map.</summary>
    private const float Room = 6, Speed = 30;

    protected override void OnLateFrame()
    {
        if (Get<MapRescueeBehaviour>()!.IsLeaving || Owner.GetAbove<MapRescueeManager>()?.RescueeTarget is not { Owner.Destroyed: false, Parent: { } player })
            return;
        foreach (var other in Transform.Parent!.Children)
        {
            // Those who were there first stay where they are.
            if (other == Transform)
                break;
            MakeRoomFor(other);
        }

        MakeRoomFor(player);
    }

    private void MakeRoomFor(Transform other)
    {
        var way = (Transform.Position - other.Position) with { Y = 0 };
        var distance = way.Length();
        if (distance >= Room)
            return;
        way = distance > 0.1f ? way / distance : Vector3.UnitX;
        // Not straight back, or whoever wants to the other side would never get round.
        Transform.Position += (way + new Vector3(way.Z, 0, -way.X) * 0.5f) * MathF.Min(Room - distance, Speed * World.Clock.Delta);
    }
}
