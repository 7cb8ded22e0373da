namespace Ashmere.UX;

/// <summary>Leads on wherever the player taps. What he hit there, and the lesson shows next, is done with the same tap.</summary>
public sealed class TapBesideWords : SceneComponent, IPointerClick
{
    public DefaultMessage Message { get; set; } = null!;

    void IPointerClick.OnPointerClick(Pointer pointer)
    {
        StoryManager.Instance.Highlight?.RememberTap(pointer.Position);
        if (StoryManager.Instance.FindTrackable(HighlightTarget.ExitButton) is TrackableUIElement exit && exit.FindHit(pointer.Position) != null)
            Message.Leave();
        else
            Message.OnClick();
    }
}
