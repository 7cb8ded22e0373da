namespace Korvane.Engine;

/// <summary>Where the player's ears are, if that isn't at the main camera. The one that came last counts.</summary>
public sealed class SoundListener : SceneComponent
{
    protected internal override void OnEnable() => World.Use<SoundService>().Listeners.Add(this);
    protected internal override void OnDisable() => World.Use<SoundService>().Listeners.Remove(this);
}
