namespace Ashmere.UX;

/// <summary>Keeps what a camera films for a canvas in the world, for as long as that part of the canvas shows.</summary>
public sealed class StageView : SceneComponent
{
    /// <summary>Stands far away from everything else, with its camera.</summary>
    public required SceneObject Stage { get; set; }

    protected override void OnEnable()
    {
        // A popup leaves the scene that it came with, which ends at once.
        if (Stage.IsTemplate)
            World.Keep(Stage);
        Stage.Active = true;
    }

    protected override void OnDisable() => Stage.Alive()?.Active = false;

    protected override void OnDestroy() => Stage.Alive()?.Destroy();
}
