namespace Ashmere.UX;

using Ashmere.Map.Features;

/// <summary>Tells who has named a map that it is on its way: a large one takes a while the first time.</summary>
public sealed class MapReadingSign : SceneComponent
{
    public required SceneObject Sign { get; init; }

    protected override void OnFrame() => Sign.Active = World.Use<MapExtract>().IsReading;
}
