namespace Ashmere.Map;

/// <summary>Houses lie flat here: they don't hide who goes with the player, nor what players build.</summary>
public sealed class FreeGround : SceneComponent
{
    public float Radius { get; set; } = 2;

    protected override void OnEnable() => World.Use<Squasher.Town>().Grounds.Add(this);

    protected override void OnDisable() => World.Use<Squasher.Town>().Grounds.Remove(this);
}
