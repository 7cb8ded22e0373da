namespace Ashmere.UX;

/// <summary>News of one kind.</summary>
/// <param name="id">The name of an <see cref="AshFeedCategoryType"/>.</param>
/// <param name="rotateDelay">Milliseconds after which the closed row turns to its next item; 0 for never.</param>
public sealed class CarouselFeedCategoryViewModel(string id, int rotateDelay)
{
    public string Id { get; } = id;

    public List<CarouselFeedItemViewModel> Items { get; } = [];

    public CarouselFeedCategoryViewModel Definition => this;

    /// <summary>In seconds.</summary>
    public float RotateDelay => Items.Count < 2 ? 0 : rotateDelay / 1000f;

    public bool IsCategoryVisible => Items.Count > 0;

    public void RefreshIndexes()
    {
        for (var i = 0; i < Items.Count; i++)
            (Items[i].Index, Items[i].MaxIndex) = (i, Items.Count);
    }
}
