namespace Ashmere.UX;

/// <summary>One step of the news column: a panel or a whole row that is to move.</summary>
public sealed record AnimationQueueItem(AnimationItem AnimationItem, CarouselFeedCategory? CategoryReference = null, CarouselFeedItem? ItemReference = null)
{
    /// <summary>Rows make room together; everything else waits for its turn.</summary>
    public bool SimultaneousAnimation => AnimationItem is AnimationItem.MoveOutSingle or AnimationItem.MoveBackSingle;
}
