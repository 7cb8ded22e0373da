namespace Ashmere.UX;

using Ashmere.Map.Features;

/// <summary>Thanks the makers of the map while it is theirs, as they ask of everybody who shows it.</summary>
public sealed class MapCredit : SceneComponent
{
    public required SceneObject Thanks { get; init; }

    protected override void OnFrame() => Thanks.Active = World.Use<MapExtract>().IsShown;
}
