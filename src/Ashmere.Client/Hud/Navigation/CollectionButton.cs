namespace Ashmere.UX;

/// <summary>Counts, on the way to the cards, those that can be upgraded.</summary>
public sealed class CollectionButton : SceneComponent
{
    public void Init(PlayerController playerController, CommandPipeline pipeline) =>
        Owner.GetBelow<MviController>(includeInactive: true)!.Bind(new CollectionButtonViewModel(playerController)).WithUpdatesAfterCommands(pipeline);
}
