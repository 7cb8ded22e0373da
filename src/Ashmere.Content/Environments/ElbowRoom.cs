namespace Ashmere.Content.Environments;

using Ashmere.Map;
using Ashmere.StoryEngine;

/// <summary>Whoever would stand inside the player, or inside a survivor who follows him, steps aside: other survivors, and those who wait on the map.</summary>
public sealed class ElbowRoom : SceneComponent
{
    /// <summary>Between the middles of two figures, and how fast one makes room, in metres of the map.</summary>
    private const float Room = 6, Speed = 30;

    protected override void OnLateFrame()
    {
        if (Get<MapRescueeBehaviour>() is { IsLeaving: true }
            || StoryManager.Instance?.MapController?.GetViewRoot().RescueeManager.Alive() is not { RescueeTarget: { Owner.Destroyed: false, Parent: { } player } } company)
            return;
        // Those who were there first stay where they are.
        var others = company.MapRescueeContainer.Transform.Children;
        for (var i = 0; i < others.Count && others[i] != Transform; i++)
            MakeRoomFor(others[i]);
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
