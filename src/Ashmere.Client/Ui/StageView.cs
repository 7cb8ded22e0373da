namespace Ashmere.UX;

/// <summary>Keeps what a camera films for a canvas in the world, for as long as that part of the canvas shows.</summary>
public sealed class StageView : SceneComponent
{
    /// <summary>Stands far away from everything else, with its camera.</summary>
    public required SceneObject Stage { get; set; }

    protected override void OnEnable()
    {
        if (Stage.IsTemplate)
            Owner.Scene!.Add(Stage);
        Stage.Active = true;
    }

    protected override void OnDisable() => Stage.Alive()?.Active = false;

    protected override void OnDestroy() => Stage.Alive()?.Destroy();
}
