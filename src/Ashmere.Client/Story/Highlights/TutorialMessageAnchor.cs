namespace Ashmere.StoryEngine;

/// <summary>A place of a screen where a lesson's words can hang.</summary>
public sealed class TutorialMessageAnchor : TrackableUIElement
{
    public TutorialMessageAnchorTarget AnchorId { get; set; }

    public ITrackable? SetAsTutorialMessageAnchor(TutorialMessageAnchorTarget target) => Owner.ActiveInHierarchy && target == AnchorId ? this : null;

    protected override void OnCreate() => StoryManager.Instance?.TutorialMessageAnchorEventListeners += SetAsTutorialMessageAnchor;

    protected override void OnDestroy() => StoryManager.Instance?.TutorialMessageAnchorEventListeners -= SetAsTutorialMessageAnchor;
}
