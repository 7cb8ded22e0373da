namespace Korvane.Engine;

/// <summary>Advances all animators and clip players of a world in the frame's animation phase.</summary>
public sealed class AnimationService : WorldService
{
    internal LiveList<Animator> Animators { get; } = new();
    internal LiveList<ClipPlayer> Players { get; } = new();

    protected internal override void OnAttach() => World.Every(FramePhase.Animation, Advance);

    private void Advance()
    {
        foreach (Animator animator in Animators)
        {
            try
            {
                animator.Evaluate((animator.Unscaled ? World.Clock.UnscaledDelta : World.Clock.Delta) * animator.Speed);
            }
            catch (Exception error)
            {
                World.Log.Error(error, animator);
            }
        }

        foreach (ClipPlayer player in Players)
        {
            try
            {
                player.Advance(player.Unscaled ? World.Clock.UnscaledDelta : World.Clock.Delta);
            }
            catch (Exception error)
            {
                World.Log.Error(error, player);
            }
        }
    }
}
