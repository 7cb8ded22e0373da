using Ashmere.UX;

namespace Ashmere.StoryEngine;

/// <summary>Sits on a card. It answers when lessons look for the one card that they allow.</summary>
public sealed class CardLessonTarget : TrackableUIElement
{
    public string ItemId { get; set; } = "";

    public ITrackable? SetAsHighlightTarget(HighlightTarget ht) =>
        ht is HighlightTarget.OwnedItemCard or HighlightTarget.UpgradeableGachaCard && Owner.ActiveInHierarchy
        && StoryManager.Instance.GetRigParameter(RiggedFeature.OnlyAllowItemWithId)?.ToString() == ItemId ? this : null;

    protected override void OnCreate() => StoryManager.Instance?.HighlightEventListeners += SetAsHighlightTarget;

    protected override void OnDestroy() => StoryManager.Instance?.HighlightEventListeners -= SetAsHighlightTarget;
}
