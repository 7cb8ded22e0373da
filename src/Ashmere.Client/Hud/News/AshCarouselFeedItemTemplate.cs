namespace Ashmere.UX;

/// <summary>How news of one kind look: their button, and the panel below it if they have one.</summary>
public sealed record AshCarouselFeedItemTemplate(AshFeedCategoryType CategoryId, SceneObject ButtonTemplate, SceneObject? ContentTemplate);
