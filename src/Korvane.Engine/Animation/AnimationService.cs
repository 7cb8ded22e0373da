namespace Korvane.Engine;

/// <summary>Advances all animators and clip players of a world in the frame's animation phase.</summary>
public sealed class AnimationService : WorldService
{
    internal LiveList<Animator> Animators { get; } = new();
    internal LiveList<ClipPlayer> Players { get; } = new();

    protected internal override void OnAttach() => World.Every(FramePhase.Animation, Advance);

    private void Advance()
    {
        foreach (var animator in Animators)
            animator.Guard(static c => ((Animator)c).Advance());
        foreach (var player in Players)
            player.Guard(static c => ((ClipPlayer)c).Advance());
    }
}
