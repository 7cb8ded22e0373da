namespace Ashmere.StoryEngine;

/// <summary>Sits on a card, a product, a talent or a plan. It answers when lessons look for the only one that they allow.</summary>
public sealed class CardLessonTarget : TrackableUIElement
{
    public string ItemId { get; set; } = "";

    public ITrackable? SetAsHighlightTarget(HighlightTarget ht)
    {
        RiggedFeature? lesson = ht switch
        {
            HighlightTarget.OwnedItemCard or HighlightTarget.UpgradeableGachaCard => RiggedFeature.OnlyAllowItemWithId,
            HighlightTarget.TalentItemButton => RiggedFeature.OnlyAllowTalentWithId,
            HighlightTarget.OwnSafehouseButton => RiggedFeature.TutorialSafehouse,
            HighlightTarget.ForcedShopTarget => RiggedFeature.ShopTutorialHighlight,
            _ => null,
        };
        return lesson is { } rigged && Owner.ActiveInHierarchy && StoryManager.Instance.GetRigParameter(rigged)?.ToString() == ItemId ? this : null;
    }

    protected override void OnCreate() => StoryManager.Instance?.HighlightEventListeners += SetAsHighlightTarget;

    protected override void OnDestroy() => StoryManager.Instance?.HighlightEventListeners -= SetAsHighlightTarget;
}
