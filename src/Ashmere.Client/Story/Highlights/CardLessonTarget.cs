namespace Ashmere.StoryEngine;

/// <summary>Sits on a card, a product, a talent or a plan. It answers when lessons look for the only one that they allow.</summary>
public sealed class CardLessonTarget : TrackableUIElement
{
    private string _sought = "";

    public string ItemId { get; set; } = "";

    /// <summary>In a long list it may show another card by now.</summary>
    public override bool IsInSight => ItemId == _sought && base.IsInSight;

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
        if (lesson is not { } rigged || !Owner.ActiveInHierarchy || StoryManager.Instance.GetRigParameter(rigged)?.ToString() != ItemId)
            return null;
        _sought = ItemId;
        return this;
    }

    protected override void OnCreate() => StoryManager.Instance?.HighlightEventListeners += SetAsHighlightTarget;

    protected override void OnDestroy() => StoryManager.Instance?.HighlightEventListeners -= SetAsHighlightTarget;
}
