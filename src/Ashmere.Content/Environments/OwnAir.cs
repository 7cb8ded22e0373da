namespace Ashmere.Content.Environments;

/// <summary>Sets the light and air of a place as soon as it is there: others leave their own behind.</summary>
public sealed class OwnAir : SceneComponent
{
    public required Action<World> Set { get; set; }

    protected override void OnEnable() => Set(World);
}
