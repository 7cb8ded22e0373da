namespace Ashmere.StoryEngine;

/// <summary>Marks a part of a screen as something that lessons can point at.</summary>
public class TutorialHighlightUIElement : TrackableUIElement
{
    public HighlightTarget HighlightTarget { get; set; }

    public ITrackable? SetAsHighlightTarget(HighlightTarget ht) => Owner.ActiveInHierarchy && ht == HighlightTarget ? this : null;

    protected override void OnCreate() => StoryManager.Instance?.HighlightEventListeners += SetAsHighlightTarget;

    protected override void OnDestroy() => StoryManager.Instance?.HighlightEventListeners -= SetAsHighlightTarget;
}
